"""What fire makes of a colour."""
from functools import cache

# Light and shade of the green that has burnt, from coal to pale ash.
COAL = ((0, (34, 27, 32)), (.3, (52, 43, 46)), (.45, (78, 67, 67)), (.6, (112, 99, 94)), (.72, (138, 124, 116)), (1, (196, 184, 172)))


# Ash blows over the ways, too.
WAYS = {"#CBAE76": "#9C8D78", "#DEC48D": "#B3A48C", "#E8D29C": "#C6B89E"}


def rgb(colour):
    return tuple(int(colour[i:i + 2], 16) for i in (1, 3, 5))


@cache
def tone(colour):
    """What fire makes of a colour: green turns to ash, the rest stays."""
    r, g, b = rgb(colour)
    light = (.3 * r + .59 * g + .11 * b) / 255
    if g > r and g > b + 14:
        low, high = next((a, b) for a, b in zip(COAL, COAL[1:]) if light <= b[0])
        share = (light - low[0]) / (high[0] - low[0])
        return "#" + "".join(f"{round(a + (b - a) * share):02X}" for a, b in zip(low[1], high[1]))
    return WAYS.get(colour, colour)
