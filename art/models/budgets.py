"""Holds the models to their triangle budgets."""
from kit.model import BUDGETS, FAR_SHARE
from people import castaway
from workshop import BY_PATH, far_mesh_of, mesh_of


def faults(models):
    for model in models:
        count = mesh_of(model.path).triangle_count
        if count > BUDGETS[model.kind]:
            yield f'{model.path} has {count} triangles; a {model.kind} may have {BUDGETS[model.kind]}.'
        if model.has_far_twin and (far := far_mesh_of(model.path).triangle_count) > count * FAR_SHARE:
            yield f'{model.path}_far has {far} of {count} triangles; it may have {FAR_SHARE:.0%}.'
    if any(_is_body_part(model) for model in models):
        yield from _outfit_faults()


def _is_body_part(model):
    return model.folder in ('castaway', 'wear')


def _outfit_faults():
    """Parts combine freely, so the heaviest of each kind must fit the budget together."""
    counts = {m.name: mesh_of(m.path).triangle_count for m in BY_PATH.values() if _is_body_part(m)}
    for sex in castaway.SEXES:
        heaviest = [max((n for n in counts if n.startswith(f'{sex}_{part}_')), key=counts.get) for part in castaway.PARTS]
        if (total := sum(counts[name] for name in heaviest)) > BUDGETS['person']:
            parts = ', '.join(f'{name} ({counts[name]})' for name in heaviest)
            yield f'{parts} come to {total} triangles; a person may have {BUDGETS["person"]}.'
