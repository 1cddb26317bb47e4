"""Sets fields in a resource link and leaves alone whatever else a designer has put there."""
from pathlib import Path
from xml.etree import ElementTree
from xml.sax.saxutils import quoteattr

ASSETS = Path(__file__).resolve().parents[2] / 'assets'
LINE_LENGTH = 130


def set_fields(link_class, key, fields):
    path = ASSETS / 'ResourceLinks' / link_class / f'{key}.xml'
    old = path.read_text() if path.exists() else f'<{link_class} />\n'
    current = ElementTree.fromstring(old).attrib
    wanted = current | {name: ', '.join(value) if isinstance(value, list) else value for name, value in fields.items()}
    if wanted == current:
        return

    start = old.index(f'<{link_class}')
    end = old.index('>', start)
    closing = ' /' if old[end - 1] == '/' else ''
    attributes = [f'{name}={quoteattr(value)}' for name, value in wanted.items()]
    tag = ' '.join([f'<{link_class}', *attributes])
    if len(tag) + 3 > LINE_LENGTH:
        tag = '\n  '.join([f'<{link_class}', *attributes])
    path.parent.mkdir(exist_ok=True)
    path.write_text(old[:start] + tag + closing + old[end:])
