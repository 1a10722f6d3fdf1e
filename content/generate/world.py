"""The ids and orders that several sheets share. content/README.md explains them."""

N, R, SR, SSR = RARITIES = (1, 2, 3, 4)
PARAMETERS = (1, 2, 3, 4, 5)
PARAMETER_NAMES = dict(zip(PARAMETERS, ("パッション", "ハッピー", "リラックス", "クール", "プライド")))
MAIN_CAST = range(1, 22)
SKILL_LEVELS = range(1, 6)


def cycle(number, count=5):
    """Wraps a number into 1..count."""
    return (number - 1) % count + 1


def characteristic(colour, step):
    """Steps 0 to 5 of a colour have the ranks 1, 1, 2, 2, 3, 4."""
    return 5 * step + colour


def cast(out):
    """The rows of sheet 2 by id."""
    return {int(row["id"]): row for row in out.rows(2)}
