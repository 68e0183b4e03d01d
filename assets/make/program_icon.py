#!/usr/bin/env python3
"""Wraps the window's icon, a PNG of 256 pixels, as the icons of the program's file on Windows and macOS."""
import struct
from pathlib import Path

root = Path(__file__).resolve().parents[2]
png = (root / "assets/Icons/window.png").read_bytes()
launcher = root / "src/Launcher"
(launcher / "icon.ico").write_bytes(struct.pack("<3H4B2H2I", 0, 1, 1, 0, 0, 0, 0, 1, 32, len(png), 22) + png)
(launcher / "icon.icns").write_bytes(struct.pack(">4sI4sI", b"icns", len(png) + 16, b"ic08", len(png) + 8) + png)
