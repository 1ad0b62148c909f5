"""What only Domino shows, beside its bones."""
from svg import read, swap

FAMILIES = []


def sprites():
    yield "icon-bone-dark", swap(read("icon-bone"), {'fill="#FFF9E6"': 'fill="#141C36"', 'color="#1B2547"': 'color="#FFF9E6"'})
