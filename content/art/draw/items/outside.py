"""What is seen from the gallery or the beach and belongs to no place: two gulls, a bottle, a few stars."""
from kit import put, thread
from places.harbour import bottle
from stills.day_watch import standing_gull, twig
from stills.lamp_out import RICE_BALL, SALT_POT, constellation


def two_gulls():
    """She comes back with somebody, and he has brought something. They stand on a rail that is there already."""
    return put(standing_gull(twig()), 400, 704) + put(standing_gull(), 180, 704)


def bottle_at_sea():
    """With an advertisement in it."""
    wake = thread('M30 470Q120 456 220 470M64 490Q140 480 196 490', 'shiro', 4, .7)
    return put(bottle(), 128, 430, .62, -34) + wake


def invented_stars():
    """A rice ball, and beside it a pot of salt."""
    drawing = constellation(RICE_BALL, (0, 1, 3, 2, 0)) + constellation(SALT_POT, (0, 1, 2, 3, 0, 4, 1))
    return put(drawing, -278, -92, 1.05)
