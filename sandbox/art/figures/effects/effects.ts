import type { Act, Figure } from '../motion/figure';
import type { FolderName } from '../names';
import { BLESSING_WORDS, BLESSINGS } from './blessings';
import { type Film, film, great, raised, small } from './effect';
import { ELEMENT_WORDS, ELEMENTS, type ElementName } from './elements';
import { FORCE_WORDS, FORCES, type ForceName } from './forces';
import { cart } from './props';
import { SCREENS } from './screens';
import { SIGNS } from './signs';

/** Returns a figure whose actions are effects. `also` contains further names for the first action. */
function figure(
  films: Readonly<Record<string, Film>>,
  also: readonly string[] = [],
  points?: Act['points'],
): Figure {
  const actions: Record<string, () => Act> = {};
  for (const [name, scene] of Object.entries(films)) {
    const act = film(scene, points);
    actions[name] = () => act;
  }
  const first = Object.values(actions)[0];
  for (const name of also) actions[name] ??= first;
  return { sheets: 'one', actions };
}

const elementOf = (name: FolderName) =>
  ELEMENTS[name.choice(ELEMENT_WORDS) ?? name.turn(Object.keys(ELEMENTS) as ElementName[])];

/** Returns the Chinese characters in a folder's name, which the effect shows as a text. */
const written = (name: FolderName) => name.text.match(/[一-鿿]+/g)?.join('') ?? '';

/** Returns the effect for a folder's name: a skill, a bullet, a buff, a ring of light, a title and so on. */
export function effect(name: FolderName): Figure {
  const { text } = name;
  if (Object.hasOwn(SCREENS, text)) return figure(SCREENS[text]);
  const colours = elementOf(name);
  const { callout, title } = SIGNS;
  const above = { D_HPSite: [0, -44] } as const;
  // Moves the title up, so that it doesn't cover the titles of players who stand close to the boss.
  if (text === 'boss_effect_mark')
    return figure({ boss: raised(title('首领', ELEMENTS.blood, 1), 42) }, [], above);
  if (text === 'boss_effect_select') return figure({ C_idle: BLESSINGS.circle(ELEMENTS.blood).front });
  if (name.says('title viptitle chenghao 称号'))
    return figure(
      { idle: title(written(name).replace('称号', ''), colours, name.number) },
      ['titlePic', 'titlePic1', text],
      above,
    );
  if (name.says('skillname 技名'))
    return figure({ skillName: callout(written(name).replace('技名', '') || '绝技', colours) });
  if (name.says('car cart dart 镖车')) return figure({ idle_0: cart(name.number) }, ['idle', text]);
  if (name.says('halo buff 环')) {
    const { front, back } = BLESSINGS[name.choice(BLESSING_WORDS) ?? 'aura'](colours) as {
      front: Film;
      back?: Film;
    };
    const shown = name.says('wings flags') ? small(front) : front;
    return figure({ front: shown, ...(back && { back }) }, ['idle', 'C_idle', text]);
  }
  const force = FORCES[name.choice(FORCE_WORDS) ?? name.turn(Object.keys(FORCES) as ForceName[])];
  const { front, back } = force(colours) as { front: Film; back?: Film };
  const sized = name.says('great') ? great : (own: Film) => own;
  return figure({ front: sized(front), ...(back && { back: sized(back) }) }, [
    'idle',
    'C_idle',
    'fuhua',
    text,
  ]);
}

/** Returns the effect that a window shows. If the name is unknown, returns a light whose colour depends on the name. */
export function screenEffect(name: FolderName): Figure {
  const { text } = name;
  if (Object.hasOwn(SCREENS, text)) return figure(SCREENS[text]);
  const colours = elementOf(name);
  return figure({
    [text]: SIGNS.flash(colours),
    idle: SIGNS.halo(colours, 60),
    xunhuan: SIGNS.rays(colours, 110),
  });
}
