"""Writes every picture again; the same every time, so that only wanted changes show."""
import pathlib
import subprocess
import sys

if __name__ == "__main__":
    here = pathlib.Path(__file__).parent
    for script in sorted(here.glob("*.py")):
        if "__main__" in script.read_text() and script.name != "all.py":
            subprocess.run([sys.executable, str(script)], check=True)
