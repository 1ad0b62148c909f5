"""The cards: number = suit x 13 + rank, spade 1-13, club 14-26, diamond 27-39, heart 40-52; 53 the back, 55-58 golden aces."""
import re

from svg import inside, read, swap

HEART = "M50 92C22 68 4 52 4 31C4 16 15 6 28 6C38 6 46 11 50 20C54 11 62 6 72 6C85 6 96 16 96 31C96 52 78 68 50 92Z"
BLACK = {"#E8314A": "#3A4878", "#B80D28": "#0E1530", "#C8102E": "#16203A", "#D3162F": "#16203A"}
SUITS = {  # shape, ink, robe of the court
    "spade": ("M50 4C60 22 96 38 96 62C96 76 86 84 75 84C66 84 58 79 54 70C55 82 60 92 68 96H32C40 92 45 82 46 70C42 79 34 84 25 84C14 84 4 76 4 62C4 38 40 22 50 4Z",
              BLACK, ("#3F63C4", "#14235C")),
    "club": ("M50 4A21 21 0 0 1 66 39A21.5 21.5 0 1 1 55 68C56 82 60 92 68 96H32C40 92 44 82 45 68A21.5 21.5 0 1 1 34 39A21 21 0 0 1 50 4Z",
             BLACK, ("#2FA07A", "#0A4638")),
    "diamond": ("M50 3C60 20 73 36 88 50C73 64 60 80 50 97C40 80 27 64 12 50C27 36 40 20 50 3Z", {}, ("#F0803C", "#A8340C")),
    "heart": (HEART, {}, ("#E8455C", "#8E1028")),
}
COURT = {"J": "court-jack", "Q": "court-queen", "K": "court-king"}
FIT = {  # ranks that need another place in the corner: two figures, and tails that would touch the suit
    "10": 'transform="translate(6 54) scale(.72 1)"', "J": 'transform="translate(19 45) scale(1 .8)"', "Q": 'transform="translate(8 51) scale(1 .92)"'}


def figure(rank, robe):
    drawing = swap(inside(read(COURT[rank]), "court-"), {"#E8455C": robe[0], "#8E1028": robe[1]})
    return f'<svg width="142" height="196" viewBox="0 0 284 392">{drawing}</svg>'


def card(suit, rank):
    shape, ink, robe = SUITS[suit]
    svg = read("card").replace(">9<", f">{rank}<")
    if rank in FIT:
        svg = svg.replace('x="30" y="54" text-anchor="middle"', FIT[rank])
    if rank in COURT:
        svg = picture(svg, figure(rank, robe))
    return swap(svg, {HEART: shape, **ink})


def picture(svg, drawing):
    """The card with another drawing in the place of its big suit."""
    return re.sub(r"(<!-- picture -->).*(<!-- corner -->)", lambda m: m[1] + drawing + m[2], svg, flags=re.S)


def court_figures():
    """Each one again, without its paper: it lies over a tinted card and keeps its colours."""
    for s, (shape, ink, robe) in enumerate(SUITS.values()):
        for number, rank in enumerate(COURT, s * 13 + 11):
            frame = '<svg xmlns="http://www.w3.org/2000/svg" width="82" height="176" viewBox="60 20 82 176">'
            yield f"card-figure-{number}", swap(f"{frame}{figure(rank, robe)}</svg>", {HEART: shape, **ink})


def cards():
    ranks = ["A", *map(str, range(2, 11)), "J", "Q", "K"]
    for s, suit in enumerate(SUITS):
        for r, rank in enumerate(ranks):
            yield f"card-{s * 13 + r + 1}", card(suit, rank)
    yield "card-53", read("card-back")
    for s, suit in enumerate(SUITS):  # the aces of the jackpot
        shape, ink, _ = SUITS[suit]
        gold = {"#FFFFFF": "#FFF3C4", "#EBEFF6": "#F7C650", "#A9B4C8": "#9A5C08"}
        yield f"card-{55 + s}", picture(swap(card(suit, "A"), gold), swap(inside(read("card-jackpot"), "jackpot-"), {HEART: shape, **ink}))
