"""The death match on hub and lobby, which have no use for the tables' pages."""
from svg import read

SMALL = 'width="84" height="54"'


def sprites():
    yield "MENU_DEATH_ICON", read("arena").replace('width="280" height="180"', SMALL, 1)
