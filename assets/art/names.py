"""Other names of sprites: what the client's tables and messages call them."""

ALIASES = {
    "LABEL_HOT": "flag-hot", "LABEL_NEW": "flag-new", "LABEL_SOON": "flag-soon",
    **{f"{number}": f"card-{number}" for number in (*range(1, 54), *range(55, 59))},
    **{f"NUM_{end}_{name}": f"{end.lower()}-{sign}" for end, plus in (("WIN", "+"), ("LOSE", "-"))
       for name, sign in (*zip("0123456789K", "0123456789K"), ("10", plus), ("11", "."))},
}
