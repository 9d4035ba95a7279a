"""How drawings lie together on a sheet."""
import math
import random

HALF_PAGE = 1022  # pixels: two sheets of that width fill a page of the client from side to side


def arranged(sizes, gap):
    """Width and height of the sheet for drawings of these sizes, and the upper left corner of each. What is large
    becomes half a page wide and as low as it can be; small sheets are nearly square."""
    sizes = {name: (w + gap, h + gap) for name, (w, h) in sizes.items()}
    least, side = max(w for w, _ in sizes.values()), math.sqrt(sum(w * h for w, h in sizes.values()))
    widest, worth_half_a_page = HALF_PAGE + gap, 600
    is_large = side > worth_half_a_page
    widths = {max(least, min(widest, int(side * part))) for part in (1, 1.04, 1.08, 1.12, 1.2, 1.3)}
    tries = []
    for width in [max(least, widest)] if is_large else widths:
        for first in (lambda w, h: h, lambda w, h: w, lambda w, h: w * h, max):
            order = sorted(sizes, key=lambda n: (-first(*sizes[n]), n))
            height, corners = lowest(sizes, order, width)
            tries.append((height * width, height, width, order, corners))
    _, height, width, order, corners = min(tries, key=lambda t: t[:3])
    if is_large:
        height, corners = improved(sizes, order, width)
    return width - gap, height - gap, corners


def improved(sizes, order, width):
    """Moves some of them to another place in the order, again and again, and keeps what is no higher."""
    chance = random.Random(1)  # the same sheet each time
    best = lowest(sizes, order, width)
    for _ in range(600):
        other = list(order)
        for _ in range(chance.choice((1, 1, 2, 3))):
            other.insert(chance.randrange(len(other)), other.pop(chance.randrange(len(other))))
        found = lowest(sizes, other, width)
        if found[0] <= best[0]:
            best, order = found, other
    return best


def lowest(sizes, order, width):
    """Places drawings one after the other where they lie lowest: the height of it all, and each one's corner."""
    places, edge = {}, [(0, 0), (width, math.inf)]  # where the free part begins, by x
    for name in order:
        w, h = sizes[name]
        above = lambda x: max(y for i, (left, y) in enumerate(edge[:-1]) if left < x + w and edge[i + 1][0] > x)
        y, x = min((above(x), x) for x, _ in edge[:-1] if x + w <= width)
        after = next(y for left, y in reversed(edge) if left <= x + w)
        edge = sorted([(left, y) for left, y in edge if left < x or left > x + w] + [(x, y + h), (x + w, after)])
        places[name] = x, y
    return max(y for _, y in edge[:-1]), places
