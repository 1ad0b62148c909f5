"""What only Tien Len and Solo show."""
from svg import read, swap

FAMILIES = []


def sprites():
    yield "word-frozen", swap(read("word"), {"Thắng": "Cóng", 'width="300"': 'width="180"', "-150 -48 300": "-90 -48 180"})
