"""The lighthouse log, seven years old: a page that opens by itself. What nobody has read out yet can't be read."""
from items.writing import written
from kit import inlay, paper, polygon, put, thread
from things import words

ENTRIES = '六時。巻野の舟、出る', '人、一。時計、一', '六時三分。桟橋に、人、一', '六時四分。人、一', '六時五分。人、一'


def page(read):
    """340 by 440; its first entry stands on the right."""
    drawing = paper(polygon((-26, 10), (346, 10), (350, 452), (-26, 452)), '#23477a', 'deep')
    drawing += paper('-18,10! 150,-4 340,6! 340,436! 150,426 -18,440!', '#fbf3e2', 'sheet')
    drawing += inlay('-18,10! 12,4! 12,438! -18,440!', '#d9c39b')
    drawing += thread(''.join(f'M{18 + step * 63} 26V412' for step in range(6)), '#c9a98a', 2.4)
    for number, text in enumerate(ENTRIES):
        x = 301 - number * 63
        if number < read:
            drawing += words.column(x, 60, text, 29, 'sumi', 600, 1.02)
        else:
            drawing += put(written(40 + number, 0, 0, 270 - number * 22, 22, '#3f3a5c', .7), x - 11, 36, 1, 90)
    return put(drawing, 34, 14)
