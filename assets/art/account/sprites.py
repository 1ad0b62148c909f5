"""The account panels and the shop."""
from kit.sprites import ICON, TILES
from svg import cut, read, swap

FAMILIES = "online quest quest-count wheel safe gift".split()
SLICES = {"ribbon": (20, 16, 16, 20)}
PARTS = {  # x, y, width, height; the layout files have the same numbers
    "wheel": {"dial": (-260, -260, 520, 520), "lights": (-260, -260, 520, 520), "arrow": (-56, -182, 112, 244)},
    "gift": {"box": (14, 86, 172, 114), "lid": (20, 22, 160, 112)},
    "safe": {"body": (0, 0, 340, 320), "handle": (86, 88, 132, 136)}}
QUESTS = {  # the sprite ICON_NAME: its sign and colour
    "CHECK": ("check", "jade"), "TIMER": ("clock", "blue"), "PLAY": ("play", "teal"), "ALLIN": ("coins", "plum"),
    "PLAYCOUNT": ("cards", "violet"), "COMPLETE": ("trophy", "teal"),
    "HUNT_100": ("star", "jade"), "HUNT_150": ("star", "blue"), "HUNT_200": ("star", "violet"), "HUNT_250": ("star", "plum"),
    "HUNT_TULOKHO_1": ("crown", "jade"), "HUNT_TULOKHO_2": ("crown", "blue"), "HUNT_HOLDEM": ("crown", "violet"),
    "HUNT_SAMCO": ("crown", "amber"), "HUNT_BIXA": ("crown", "teal"), "HUNT_PHOM": ("crown", "plum"), "HUNT_DOMINO": ("crown", "slate")}
ALIASES = {
    **{f"SHOP_ITEM{number}": f"gold-{number}" for number in range(1, 7)},
    "SAVE_ITEM2": "gold-5", "ICON_GOLD": "coin", "ICON_GENDER_MAN": "icon-man", "ICON_GENDER_WOMAN": "icon-woman",
    "LIST_QUEST": "row", "LIST_QUEST_COMPLETE": "row-open", "LIST_DATE_SAFE_1": "plate", "LIST_DATE_SAFE_2": "well",
    "BALLOON_USER_MESSAGE": "well", "BALLOON_NOTICE_MESSAGE": "plate", "PAD_NOTICE_MESSAGE": "row-open"}
PAGES = ["wheel", "gold|ribbon"]


def quest(sign, colour):
    return swap(read("quest"), {'d=""': sign, **dict(zip(TILES["jade"], TILES[colour]))})


def sprites():
    icons = dict(ICON.findall(read("icons")))
    for figure, boxes in PARTS.items():
        for part, box in boxes.items():
            yield f"{figure}-{part}", cut(read(figure), part, box)
    for name, (sign, colour) in QUESTS.items():
        yield f"ICON_{name}", quest(icons[sign], colour)
    yield "quest-plain", quest('d=""', "blue")
    for days in (5, 25):
        yield f"LABEL_{days}", read("quest-count").replace(">5<", f">{days}<")
    yield "online-on", read("online")
    yield "online-off", swap(read("online"), {"#B9F5D6": "#7F8FB5", "#2BB87C": "#47557A"})
