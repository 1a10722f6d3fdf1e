"""The web pages that the game shows."""


def page(title, body, maker="", styles=("../style.css",)):
    """A page of html/FOLDER/. "maker" is the module to which it leads whoever finds it."""
    links = "".join(f'<link rel="stylesheet" href="{style}">\n' for style in styles)
    return ("<!doctype html>\n" + f"<!-- Written by content/generate/{maker}.py. -->\n" * bool(maker)
            + '<html lang="ja">\n<meta charset="utf-8">\n<meta name="viewport" content="width=device-width">\n'
            f"<title>{title}</title>\n{links}{body}\n</html>\n")
