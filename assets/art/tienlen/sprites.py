"""What only Tien Len and Solo show."""
from svg import read, swap

FAMILIES = ["fingers"]
RAISED = [{'y="42" width="14" height="32"': 'y="3" width="14" height="68"'},  # the second finger, and the third
          {'y="44" width="14" height="30"': 'y="10" width="14" height="62" transform="rotate(7 51 70)"'}]


def sprites():
    yield "word-frozen", swap(read("word"), {"Thắng": "Cóng", 'width="300"': 'width="180"', "-150 -48 300": "-90 -48 180"})
    hand = read("fingers")
    for count, finger in enumerate([{}, *RAISED], 1):
        hand = swap(hand, finger) if finger else hand
        yield f"fingers-{count}", hand
