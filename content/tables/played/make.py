#!/usr/bin/env python3
"""Plays the life below and writes down what it leaves: python3 make.py ../../../build/release/stage

標's story has ended well and goes round again; 刻 has begun his own, 蕗 is still waiting."""
import csv, sqlite3, subprocess, sys, tempfile
from pathlib import Path

LIFE = """
request user/init
request tutorial/save {"tutorial_id": 10, "user_name": "詩名"}
request tutorial/save {"tutorial_id": 30, "member_id": 1}
request tutorial/save {"tutorial_id": 100}
request quest/novel/end {"stage_id": 100100001, "selection": ["2"]}
request quest/novel/end {"stage_id": 100101001, "selection": ["3", "1"]}
request quest/novel/end {"stage_id": 100101002, "selection": ["1", "1"]}
request quest/novel/end {"stage_id": 100102001}
request quest/novel/end {"stage_id": 100109001, "selection": ["2", "2"]}
request quest/novel/end {"stage_id": 100109502}
request quest/novel/end {"stage_id": 400101001, "user_member_id": 7, "selection": ["1"]}
request quest/novel/end {"stage_id": 400101002, "user_member_id": 7, "selection": ["2"]}
request quest/mainmember/change {"main_member_id": 2}
request quest/novel/end {"stage_id": 100200001, "selection": ["2"]}
request quest/novel/end {"stage_id": 400201001, "user_member_id": 8, "selection": ["2"]}
request quest/mainmember/change {"main_member_id": 1}
request quest/novel/end {"stage_id": 100100001, "selection": ["2"]}
request quest/novel/end {"stage_id": 100101001, "selection": ["3", "2"]}
"""
GIVEN = {"user_item": [(1, 14, 3, 0), (2, 15, 1, 0)]}  # keys that open a partner's other story

with tempfile.TemporaryDirectory() as home:
    walk = f'home {home}\nprofile new\nopen\nuntil page Home\n{LIFE}'
    subprocess.run([sys.argv[1], "-"], input=walk, text=True, stdout=subprocess.DEVNULL, check=True)
    for file in Path(home, "data").glob("*.db"):
        database = sqlite3.connect(file)
        for (table,) in database.execute("SELECT name FROM sqlite_master WHERE type = 'table'").fetchall():
            columns = [(c[1], (c[4] or "").strip("'")) for c in database.execute(f"PRAGMA table_info({table})")]
            rows = GIVEN.get(table) or database.execute(f"SELECT * FROM {table} ORDER BY rowid").fetchall()
            used = [i for i, (_, usual) in enumerate(columns) if any(str(row[i]) != usual for row in rows)]
            if not rows:
                continue
            with open(Path(__file__).with_name(table + ".csv"), "w", encoding="utf-8", newline="") as out:
                writer = csv.writer(out, lineterminator="\n")
                writer.writerow([columns[i][0] for i in used])
                writer.writerows([str(row[i]).replace("2027-", "2025-") for i in used] for row in rows)
