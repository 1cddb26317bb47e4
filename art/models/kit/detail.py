"""The switch that makes the shapes build their cheap twins: no chamfers, fewer sides, plainer leaves."""
from contextlib import contextmanager

_low = False


def is_low():
    return _low


@contextmanager
def low():
    global _low
    _low = True
    try:
        yield
    finally:
        _low = False
