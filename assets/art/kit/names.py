"""Other names of sprites: what the client's tables and messages call them."""

ALIASES = {
    "SCROLL_POPUP": "notice", "SCROLL_POPUP_JACKPOT": "notice-jackpot",
    **{f"PROFILE_{number}": f"profile-{number}" for number in range(1, 9)},
    **{f"ICON_BALLOON_{number}": f"sale-{number}" for number in range(1, 8)},
    **{f"last_effect_{number}": f"burst-{number}" for number in range(6)},
    "BTN_MINI_EVENT": "key-gift", "BTN_MINI_LOCAL": "key-flag",
    "win-": "win-K", "lose-": "lose-K",  # the unit of a number widget has the bare name
    "LABEL_HOT": "flag-hot", "LABEL_NEW": "flag-new", "LABEL_SOON": "flag-soon",
}
