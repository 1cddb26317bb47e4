// Glows, shadows and what flies about.

import { rect } from '../drawing/paths.js';
import { shadow, uniqueId } from '../drawing/svg.js';
import { NO_PADDING, sprite } from './sprites.js';

// Adds light effects, a soft shadow and a flying splinter to the sprite list at load. Apart from
// the shadow and the splinter's dark facet they are pure white of varying opacity, so a later tint
// decides their colour. Gradients and filters are found by id, so each block takes fresh ids and
// keeps them local.
{
  const id = uniqueId();

  sprite(
    'glow',
    256,
    256,
    NO_PADDING,
    null,
    `<radialGradient id="${id}"><stop offset="0" stop-color="#fff" stop-opacity=".95"/><stop offset=".45" stop-color="#fff" stop-opacity=".45"/><stop offset="1" stop-color="#fff" stop-opacity="0"/></radialGradient><circle cx="128" cy="128" r="128" fill="url(#${id})"/>`,
    'white: tint and pulse it',
  );
}

{
  const id = uniqueId();
  // Gives the point at an angle on the circle of radius 256 about the centre: 0 degrees is "512.0
  // 256.0", 90 is "256.0 512.0".
  const rim = (degrees) => [Math.cos, Math.sin].map((f) => (256 + 256 * f((degrees * Math.PI) / 180)).toFixed(1)).join(' ');
  const beams = Array.from({ length: 12 }, (_, i) => `M256 256L${rim(i * 30)}L${rim(i * 30 + 15)}Z`).join('');

  // The gradient is fully transparent from radius 250, while the beams' straight outer edges come
  // no nearer than 253.8, so no cut edge shows.
  sprite(
    'rays',
    512,
    512,
    NO_PADDING,
    null,
    `<radialGradient id="${id}" gradientUnits="userSpaceOnUse" cx="256" cy="256" r="250"><stop offset=".2" stop-color="#fff"/><stop offset="1" stop-color="#fff" stop-opacity="0"/></radialGradient><path d="${beams}" fill="url(#${id})"/>`,
    'white: tint it and turn it slowly behind a prize',
  );
}

sprite(
  'pulse',
  256,
  256,
  NO_PADDING,
  null,
  `<circle cx="128" cy="128" r="118" fill="none" stroke="#fff" stroke-width="14"/>`,
  'grows 1 to 1.3 and fades behind the action button',
);

sprite(
  'shadow_soft',
  96,
  96,
  NO_PADDING,
  [40, 40, 40, 40],
  shadow(rect(24, 24, 48, 48, 20), 0, 10, 0.6),
  'under anything that floats',
);

{
  const id = uniqueId();

  // The radius is a fraction of the square: a corner lies 0.707 from the centre, 98% of .72 and so
  // nearly opaque, while the middle of a side stays faint.
  sprite(
    'vignette',
    256,
    256,
    NO_PADDING,
    null,
    `<radialGradient id="${id}" r=".72"><stop offset=".5" stop-color="#fff" stop-opacity="0"/><stop offset=".75" stop-color="#fff" stop-opacity=".35"/><stop offset="1" stop-color="#fff"/></radialGradient><path d="M0 0H256V256H0Z" fill="url(#${id})"/>`,
    'white: stretch it over the screen and tint it',
  );
}

{
  const [fade, blur] = [uniqueId(), uniqueId()];

  sprite(
    'light_shafts',
    256,
    512,
    NO_PADDING,
    null,
    `<linearGradient id="${fade}" x2="0" y2="1"><stop offset="0" stop-color="#fff" stop-opacity="0"/><stop offset=".2" stop-color="#fff" stop-opacity=".8"/><stop offset="1" stop-color="#fff" stop-opacity="0"/></linearGradient><filter id="${blur}"><feGaussianBlur stdDeviation="5"/></filter><path d="M70 0H88L62 512H22ZM108 0H140L160 512H88ZM160 0H170L206 512H182ZM182 0H190L238 512H222Z" fill="url(#${fade})" filter="url(#${blur})"/>`,
    'white: sunlight through leaves or mist; stand it in a stage and tint it',
  );
}

sprite(
  'chip',
  48,
  48,
  NO_PADDING,
  null,
  `<path d="M25 2L44 25L29 46L6 30Z" fill="#fff"/><path d="M25 2L29 46L6 30Z" fill="#000" fill-opacity=".2"/>`,
  'white: a splinter of stone or wood, or a leaf; tint it and let it fly',
);
