"""Photos of players for the stand-in servers: the two portraits in other colours, some with a hat or glasses."""

from svg import read, swap

WALLS = {"blue": ("#5B86D8", "#21397A"), "jade": ("#52C39A", "#0F5A44"), "rose": ("#F0A0B8", "#A0486E"), "amber": ("#E8B466", "#9A5C20"),
         "violet": ("#B9A4F0", "#5A3F9A"), "sky": ("#8FD0F0", "#2A6A9A"), "coral": ("#F2A07A", "#A8442C")}
HAIR = {"black": ("#4A3352", "#1E1430"), "brown": ("#7A4A34", "#3C2018"), "ash": ("#3A3A52", "#1A1A2C"), "grey": ("#9A94A4", "#5A5468")}
CLOTH = {"white": ("#F7FAFF", "#B9C8E8"), "navy": ("#3C5A96", "#1B3166"), "gold": ("#FFE2A8", "#E0A038"), "mint": ("#7FE0B2", "#1F8A5B"),
         "red": ("#F07A88", "#A02F48"), "orange": ("#F2AC6A", "#B8601C"), "olive": ("#9AB87A", "#4A6A34")}
EXTRAS = {
    "": "",
    "glasses": '<g fill="none" stroke="#1B2547" stroke-width="5"><circle cx="130" cy="170" r="23"/><circle cx="190" cy="170" r="23"/>'
               '<path d="M153 168H167M107 166L96 160M213 166L224 160"/></g>',
    "cap": '<path d="M88 122C84 76 116 46 160 46C204 46 236 76 232 122C200 104 120 104 88 122Z" fill="#C98C3A"/>'
           '<path d="M88 122C120 100 200 100 232 122C250 126 258 134 256 142C206 120 130 118 78 134C78 128 82 124 88 122Z" fill="#7A4304"/>',
    "hat": '<path d="M160 14L286 138C230 108 90 108 34 138Z" fill="#F3D99A" stroke="#B98A3C" stroke-width="4"/>'
           '<path d="M121 52C146 60 174 60 199 52M82 91C130 76 190 76 238 91" fill="none" stroke="#B98A3C" stroke-width="3"/>',
    "turban": '<path d="M84 130C70 74 110 40 160 40C210 40 250 74 236 130C214 100 106 100 84 130Z" fill="#2A4890"/>'
              '<path d="M86 110C100 66 170 46 228 92M92 96C120 62 190 52 236 108M112 70C150 50 200 58 232 84" fill="none" stroke="#8FB0F5" stroke-width="4" opacity=".6"/>',
    "flower": '<g transform="translate(216 92)" fill="#FF9DBB" stroke="#D9587F" stroke-width="2">' + "".join(
        f'<path transform="rotate({turn})" d="M0 0C-14 -10 -12 -28 0 -34C12 -28 14 -10 0 0Z"/>' for turn in range(0, 360, 60)) + '<circle r="8" fill="#FFD25E"/></g>',
    "phones": '<path d="M92 172C74 84 110 44 160 44C210 44 246 84 228 172" fill="none" stroke="#1B2547" stroke-width="11"/>'
              '<rect x="78" y="152" width="24" height="52" rx="11" fill="#E5484D"/><rect x="218" y="152" width="24" height="52" rx="11" fill="#E5484D"/>'}
PEOPLE = {  # wall, hair, cloth, extra
    "man": ("blue black white", "amber black navy glasses", "jade brown orange cap", "jade grey olive", "violet ash gold phones", "coral black white turban",
            "sky brown mint", "rose ash navy glasses"),
    "woman": ("jade black white", "rose brown gold", "blue black mint hat", "violet ash red glasses", "amber black white flower", "sky brown orange phones",
              "coral ash navy", "blue grey red flower")}


def photos():
    """Name and drawing of each."""
    for sex, all_of_them in PEOPLE.items():
        portrait = read(f"portrait-{sex}")
        first = dict(zip(("wall", "hair", "cloth"), (WALLS["blue" if sex == "man" else "jade"], HAIR["black"], CLOTH["white"])))
        for number, look in enumerate(all_of_them, 1):
            wall, hair, cloth, extra = (look.split() + [""])[:4]
            new = {"wall": WALLS[wall], "hair": HAIR[hair], "cloth": CLOTH[cloth]}
            changes = {old: now for part in first for old, now in zip(first[part], new[part])}
            yield f"{sex}-{number}", swap(portrait, changes | {"</svg>": EXTRAS[extra] + "</svg>"})
