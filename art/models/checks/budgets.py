"""No model has more triangles than its kind may have."""
from kit.model import BUDGETS, FAR_SHARE
from people import castaway
from workshop import BY_PATH, far_mesh_of, mesh_of


def faults(model):
    count = mesh_of(model.path).triangle_count
    if count > BUDGETS[model.kind]:
        yield f'has {count} triangles; a {model.kind} may have {BUDGETS[model.kind]}'
    if model.has_far_twin and (far := far_mesh_of(model.path).triangle_count) > count * FAR_SHARE:
        yield f'has a far twin with {far} of its {count} triangles; it may have {FAR_SHARE:.0%}'
    if castaway.is_part(model) and (total := count + _heaviest_rest(model)) > BUDGETS['person']:
        yield f'comes to {total} triangles with the heaviest other parts; a person may have {BUDGETS["person"]}'


def _heaviest_rest(model):
    """Parts combine freely, so each must fit the budget with the heaviest of every other kind."""
    sex, own, _ = model.name.split('_')
    kinds = [[m for m in BY_PATH.values() if m.name.startswith(f'{sex}_{part}_')] for part in castaway.PARTS if part != own]
    return sum(max(mesh_of(m.path).triangle_count for m in kind) for kind in kinds)
