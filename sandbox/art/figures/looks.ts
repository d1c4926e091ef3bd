import type { FolderName } from './names';
import type { Look } from './people/human';
import { WEAPONS, type Weapon, type WeaponKind } from './people/weapons';

type Dress = Pick<Look, 'coat' | 'inner' | 'dark' | 'trim' | 'sash' | 'cape'> & { glow: string };

/** Sets of matching colours for clothes. `glow` is the colour of the light that the weapon emits. */
const DRESSES: readonly Dress[] = [
  {
    coat: '#b8402f',
    inner: '#f2e3cd',
    dark: '#4a2233',
    trim: '#e7b34f',
    sash: '#2f3d5c',
    cape: '#2f4d78',
    glow: '#8fe0ff',
  },
  { coat: '#2b7f7c', inner: '#eadfc8', dark: '#1d3a46', trim: '#e0b050', sash: '#d98b3a', glow: '#9dffd8' },
  {
    coat: '#35508a',
    inner: '#dfe8f4',
    dark: '#262544',
    trim: '#d9c07a',
    sash: '#b8392f',
    cape: '#a5322a',
    glow: '#7ec8ff',
  },
  { coat: '#6f3f9e', inner: '#ecdff2', dark: '#33204f', trim: '#e0a83c', sash: '#e0a83c', glow: '#d69aff' },
  { coat: '#e9edf6', inner: '#b9cdec', dark: '#54709e', trim: '#8fb4e4', sash: '#4f83c8', glow: '#c8f0ff' },
  { coat: '#3a8f5e', inner: '#f0e6c8', dark: '#4f3528', trim: '#d9b25a', sash: '#d96a35', glow: '#b8ff9a' },
  {
    coat: '#2d2f45',
    inner: '#8a3040',
    dark: '#1c1a2c',
    trim: '#c8485a',
    sash: '#c8303f',
    cape: '#6d1f2f',
    glow: '#ff8a7a',
  },
  { coat: '#e39a34', inner: '#fff0d2', dark: '#7a3f22', trim: '#fff0b8', sash: '#8f2f2a', glow: '#ffe08a' },
  { coat: '#d5648c', inner: '#fff0ee', dark: '#87395c', trim: '#f0c46a', sash: '#7a4fae', glow: '#ffc0e8' },
  {
    coat: '#c9b48c',
    inner: '#f6ecd8',
    dark: '#5f4a38',
    trim: '#8a6a3f',
    sash: '#3f6f6a',
    cape: '#4f6a5a',
    glow: '#e8ffc0',
  },
];

const HAIRS = ['#33284f', '#2b2230', '#7a3f24', '#d8dae8', '#4b2b3b', '#b9702f', '#1f2c4a', '#5c2438'];
const SKINS = ['#f9dab8', '#f4cda6', '#fbe3cc', '#e8b88e'];
const EYES = ['#7a4bd0', '#2f86c8', '#b8562f', '#2f9a6a', '#c83f5a'];

type Cut = Pick<Look, 'style' | 'sleeves' | 'chest' | 'skirt' | 'pads'>;

const MEN: readonly Cut[] = [
  { style: 0, sleeves: 'wide', chest: 'collar', skirt: 38, pads: 0 },
  { style: 2, sleeves: 'bracer', chest: 'plate', skirt: 32, pads: 1.2 },
  { style: 1, sleeves: 'bracer', chest: 'collar', skirt: 36, pads: 1 },
  { style: 7, sleeves: 'wide', chest: 'collar', skirt: 48, pads: 0 },
  { style: 2, sleeves: 'bare', chest: 'collar', skirt: 26, pads: 0.9 },
  { style: 0, sleeves: 'bracer', chest: 'plate', skirt: 40, pads: 1.1 },
];

const WOMEN: readonly Cut[] = [
  { style: 5, sleeves: 'bracer', chest: 'collar', skirt: 34, pads: 0.85 },
  { style: 4, sleeves: 'wide', chest: 'bodice', skirt: 52, pads: 0 },
  { style: 3, sleeves: 'wide', chest: 'bodice', skirt: 42, pads: 0 },
  { style: 6, sleeves: 'bare', chest: 'collar', skirt: 28, pads: 0.8 },
  { style: 5, sleeves: 'bracer', chest: 'plate', skirt: 36, pads: 1 },
  { style: 4, sleeves: 'wide', chest: 'collar', skirt: 46, pads: 0 },
];

/** The man and the woman that new players can choose. */
const STARTERS: readonly Partial<Look>[] = [
  { ...DRESSES[0], ...MEN[0], hair: '#33284f', skin: '#f9dab8', eyes: '#7a4bd0' },
  {
    ...DRESSES[4],
    ...WOMEN[0],
    sash: '#b8402f',
    trim: '#e7b34f',
    hair: '#4b2b3b',
    skin: '#fbe3cc',
    eyes: '#2f86c8',
    cape: '#b8402f',
  },
];

/** Returns the look of a person. The same name always gets the same look. */
export function lookOf(
  name: FolderName,
  female: boolean,
  change: Partial<Look> = {},
): Look & { glow: string } {
  const cut = name.turn(female ? WOMEN : MEN);
  const dress = name.turn(DRESSES);
  const wise = cut.style === 7;
  const first = name.says('zj') || (name.number < 3 && name.says('avatar role 主角'));
  return {
    ...dress,
    ...cut,
    skin: name.turn(SKINS),
    eyes: name.turn(EYES),
    hair: wise ? '#e6e4ee' : name.turn(HAIRS),
    lashes: female,
    ...(first && STARTERS[Number(female)]),
    ...change,
  };
}

const METALS = ['#dfe9f6', '#e8dcc0', '#c8d4ec', '#f0d9a0'];
const GRIPS = ['#5a3c28', '#3a2f4f', '#6d2f33', '#2f4a4a'];
const LIGHTS = ['#8fe0ff', '#ffc06a', '#d69aff', '#9dffb8', '#ff9a8a', '#fff0a0'];
const WEAPON_WORDS: readonly (readonly [string, WeaponKind])[] = [
  ['greatsword 巨剑 重剑', 'greatsword'],
  ['sword blade jian 剑', 'sword'],
  ['sabre saber dao 刀', 'sabre'],
  ['spear halberd qiang 枪 戟 矛', 'spear'],
  ['staff wand zhang 杖', 'staff'],
  ['fan shan 扇', 'fan'],
  ['axe hammer fu 斧 锤', 'axe'],
  ['claws dagger 爪 匕', 'claws'],
];
const KINDS = Object.keys(WEAPONS) as WeaponKind[];

/** Returns the weapon that a name mentions. If it mentions none, the weapon depends on the number in the name. */
export function weaponOf(name: FolderName, change: Partial<Weapon> = {}): Weapon {
  return {
    kind: name.choice(WEAPON_WORDS) ?? name.turn(KINDS),
    metal: name.turn(METALS),
    trim: '#e7b34f',
    grip: name.turn(GRIPS),
    glow: name.turn(LIGHTS),
    size: 1,
    ...change,
  };
}
