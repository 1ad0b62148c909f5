"""Other names of sprites: what the client's tables and messages call them."""

EMBLEMS = {"TIENLEN": "tienlen", "TIENLENSOLO": "solo", "DARVENOKE": "holdem", "XITO": "xito", "MAUBINH": "maubinh", "PHOMJOKER": "phom", "DOMINO": "domino"}
KEYS = {"TOGGLE": "menu", "EXIT": "exit", "GUIDE": "guide", "SOUND": "sound", "SOUND_OFF": "sound-off", "VOICE": "voice", "VOICE_OFF": "voice-off",
        "FULL": "full", "MINI": "window", "EMOTICON": "face", "CLOSE": "close", "TIP": "question", "MINI_EVENT": "gift", "MINI_LOCAL": "flag"}

ALIASES = {
    "SCROLL_POPUP": "notice", "SCROLL_POPUP_JACKPOT": "notice-jackpot",
    **{f"PROFILE_{number}": f"profile-{number}" for number in range(1, 9)},
    **{f"ICON_BALLOON_{number}": f"sale-{number}" for number in range(1, 8)},
    **{f"last_effect_{number}": f"burst-{number}" for number in range(6)},
    **{f"BTN_{name}{end.upper().replace('-', '_')}": f"key-{icon}{end}" for name, icon in KEYS.items() for end in ("", "-over")},
    "ICON_FULL": "key-full", "ICON_FULL_OVER": "key-full-over", "ICON_MINI": "key-window", "ICON_MINI_OVER": "key-window-over",
    "ICON_MANY": "icon-many", "ICON_MINORITY": "icon-few", "ICON_DEFAULT": "icon-sort",
    **{f"{part}_{word}": sprite for word, emblem in EMBLEMS.items() for part, sprite in (
        ("TITLE", f"title-{word.lower()}"), ("PATTERN", f"emblem-{emblem}"), ("LIGHT", f"light-{word.lower()}"), ("BG", f"light-{word.lower()}"))},
    "shadow": "cover", "row_GREEN": "row-open", "number_GREEN": "number-open",
    "win-": "win-K", "lose-": "lose-K",  # the unit of a number widget has the bare name
    "LABEL_HOT": "flag-hot", "LABEL_NEW": "flag-new", "LABEL_SOON": "flag-soon",
    **{f"{number}": f"card-{number}" for number in (*range(1, 54), *range(55, 59))},
    **{f"NUM_{end}_{name}": f"{end.lower()}-{sign}" for end, plus in (("WIN", "+"), ("LOSE", "-"))
       for name, sign in (*zip("0123456789K", "0123456789K"), ("10", plus), ("11", "."))},
}
