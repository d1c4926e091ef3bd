import { BEAST_MOTIONS, beast, PACK_MOTIONS } from './beasts/beast';
import { creature } from './beasts/kinds';
import { ELEMENTS } from './effects/elements';
import { lookOf, weaponOf } from './looks';
import { type Act, type Figure, perform, type Rig } from './motion/figure';
import type { Motion } from './motion/motion';
import { FolderName } from './names';
import { HUMAN_MOTIONS } from './people/motions';
import { arm, person } from './people/person';

const FINISH = { rim: 0.7, shade: 0.35, line: 0.8 };

/** Scale of heroes, which makes them about 150 pixels high. */
const HERO = 1.12;
/** Scale of the leader of a group of beasts, relative to the other beasts. */
const GREAT = 1.5;

type Actions = Figure['actions'];

/**
 * Returns the actions of a body. Each action contains the point above the head where the game shows the health bar and
 * the name. `sparing` creates fewer pictures, for large bodies.
 */
function acts<P extends object>(
  rig: Rig<P, any>,
  motions: Readonly<Record<string, Motion<P>>>,
  high: number,
  sparing = false,
): Actions {
  const points: Act['points'] = { D_HPSite: [0, -Math.round(high)] };
  return Object.fromEntries(
    Object.entries(motions).map(([name, motion]) => [
      name,
      () => ({ points, frames: perform(rig, motion, sparing) }),
    ]),
  );
}

const wild = (name: FolderName, sort: Parameters<typeof creature>[1], scale: number): Actions => {
  const isGreat = name.says('great');
  const body = creature(name, sort, isGreat ? GREAT * scale : scale);
  const isLarge = isGreat || sort === 'boss';
  return acts(beast(body), isLarge ? BEAST_MOTIONS : PACK_MOTIONS, (body.high + 14) * body.scale, isLarge);
};

/** Colours of the elements, for figures that consist of an element. */
const AURAS = Object.entries(ELEMENTS);

/** Returns whether a name stands for a woman. Without a word for the sex, names with an even number are women. */
const female = (name: FolderName) =>
  name.says('nv female girl woman lady maid goddess peri fairy 女 kf jx rc') ||
  (!name.says('nan male man boy 男') && name.number % 2 === 0);

interface Role {
  words: string;
  actions: (name: FolderName, scale: number) => Actions;
}

const human = (rig: Parameters<typeof person>, high = 168): Actions =>
  acts(person(...rig), HUMAN_MOTIONS, high * rig[1]);

/** Kinds of figures, by the words in a folder's name. The first matching entry is used. */
const ROLES: readonly Role[] = [
  { words: 'boss lord 首领', actions: (name, scale) => wild(name, 'boss', scale) },
  {
    words: 'soldier guard general robot agent 士兵 将军',
    actions(name, scale) {
      const look = lookOf(name, female(name), { sleeves: 'bracer', pads: 1.15 });
      return human([look, 1.14 * scale, weaponOf(name, { glow: look.glow })]);
    },
  },
  {
    words: 'goddess angel 女神',
    actions(name, scale) {
      const look = lookOf(name, true, {
        sleeves: 'wide',
        chest: 'bodice',
        skirt: 54,
        pads: 0,
        cape: undefined,
      });
      const wings = { shape: 'bird', colour: '#f4f0ff', tip: look.glow } as const;
      return human(
        [
          look,
          1.16 * scale,
          weaponOf(name, { kind: 'staff', glow: look.glow }),
          { wings, halo: '#ffe08a', hover: 12 },
        ],
        186,
      );
    },
  },
  {
    words: 'peri fairy 仙子',
    actions(name, scale) {
      const look = lookOf(name, true, {
        sleeves: 'wide',
        chest: 'bodice',
        skirt: 46,
        pads: 0,
        cape: undefined,
      });
      const wings = { shape: 'moth', colour: look.glow, tip: '#ffffff' } as const;
      return human(
        [look, 0.92 * scale, weaponOf(name, { kind: 'fan', glow: look.glow }), { wings, hover: 22 }],
        188,
      );
    },
  },
  {
    words: 'trans warspirit bianshen 变身',
    actions(name, scale) {
      const aura = name.choice(AURAS);
      const look = lookOf(name, female(name), {
        ...{ sleeves: 'bracer', chest: 'plate', pads: 1.35 },
        ...(aura && { coat: aura.deep, sash: aura.body, trim: aura.body, hair: aura.light }),
      });
      if (aura) look.glow = aura.body;
      const wings = { shape: name.turn(['bat', 'bird', 'moth'] as const), colour: look.dark, tip: look.glow };
      return human(
        [look, 1.36 * scale, weaponOf(name, { glow: look.glow, size: 1.1 }), { wings, halo: look.glow }],
        178,
      );
    },
  },
  {
    words: 'spirit soul 灵魂',
    actions: (name, scale) => wild(name, 'soul', scale),
  },
  {
    words: 'weapon wuqi sword sabre greatsword blade spear staff fan axe claws 剑 刀 枪 杖 扇 斧 爪',
    actions: (name, scale) => acts(arm(weaponOf(name), HERO * scale), HUMAN_MOTIONS, 168 * HERO),
  },
  {
    // On the screen for creating a character, the figures hold their first weapon.
    words: 'cj',
    actions(name, scale) {
      const weapon = weaponOf(new FolderName(female(name) ? 'weapon_fan' : 'weapon_sword'));
      return human([lookOf(name, female(name)), HERO * scale, weapon]);
    },
  },
  {
    // Players have no weapon here, because it is drawn as a separate figure.
    words: 'avatar role nan nv 主角',
    actions: (name, scale) => human([lookOf(name, female(name)), HERO * scale]),
  },
  {
    words: 'stoic armor armour 铠甲',
    actions(name, scale) {
      const look = lookOf(name, false, { style: 2, sleeves: 'bracer', chest: 'plate', pads: 1.4, skirt: 40 });
      return human(
        [look, 1.4 * scale, weaponOf(name, { kind: 'greatsword', glow: look.glow }), { halo: look.glow }],
        178,
      );
    },
  },
  {
    words: 'npc merchant elder villager smith 村民',
    actions: (name, scale) => human([lookOf(name, female(name)), 1.08 * scale]),
  },
  {
    words: 'pet mount 宠',
    actions: (name, scale) => wild(name, 'pet', 0.94 * scale),
  },
];

/**
 * Returns the figure for a folder's name. If the name contains no known word, the figure is a beast, and always the
 * same one for the same name.
 */
export function cast(name: FolderName, scale = 1): Figure {
  const actions =
    ROLES.find(({ words }) => name.says(words))?.actions(name, scale) ?? wild(name, 'beast', scale);
  return { sheets: 'each', finish: FINISH, actions };
}
