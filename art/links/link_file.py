"""Sets fields in a resource link and leaves alone whatever else a designer has put there."""
from pathlib import Path
from xml.etree import ElementTree
from xml.sax.saxutils import quoteattr

ASSETS = Path(__file__).resolve().parents[2] / 'assets'
LINE_LENGTH = 130


def is_made(name):
    return any((ASSETS / f'{name}.{kind}').exists() for kind in ('png', 'ogg'))


def names_what_is_made(link_class, key, field):
    """Whether a link already has a picture or sounds there. They may be another definition's, borrowed on purpose."""
    path = _find(link_class, key)
    names = _read_fields(path.read_text()).get(field, '') if path.exists() else ''
    return all(is_made(name) for name in names.split(', '))


def set_fields(link_class, key, fields):
    path = _find(link_class, key)
    old = path.read_text() if path.exists() else f'<{link_class} />\n'
    current = _read_fields(old)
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


def _find(link_class, key):
    return ASSETS / 'ResourceLinks' / link_class / f'{key}.xml'


def _read_fields(text):
    """Long lists may be wrapped."""
    return {name: ' '.join(value.split()) for name, value in ElementTree.fromstring(text).attrib.items()}
