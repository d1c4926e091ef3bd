import type { FrameStyle } from './frames';

// All colours, frames and text styles of the user interface. Skins refer to them by name, and never define their own
// colours.

/** Font of titles. */
const DISPLAY = '"ZCOOL XiaoWei","Noto Sans SC",serif';

const gold = ['#ffe5a0', '#f4b544', '#d88a22'];
const jade = ['#bdf3e2', '#5cc7ae', '#2f9787'];
const grey = ['#d3d3cf', '#a3a5a6', '#77797d'];
const night = ['#1d2638', '#0d121c'];
const paper = ['#f8ecd2', '#ecd8ae'];

/** Values that all button frames have in common. */
const body = { radius: 12, height: 72, shadow: { y: 3, blur: 6, color: '#00000077' } } as const;

/** Background of an item, whose colours depend on its quality. */
const slot = (edge: string, ground: string, middle = edge): FrameStyle => ({
  radius: 10,
  height: 84,
  glow: [middle, ground],
  edge: { width: 3, color: edge },
  inner: { width: 2, color: '#00000066' },
  shadow: { y: 2, blur: 5, color: '#00000088' },
});

/** Round background for the ranks 1 to 3. */
const medal = (light: string, dark: string, edge: string): FrameStyle => ({
  radius: 30,
  height: 60,
  glow: [light, dark],
  edge: { width: 3, color: edge },
  inner: { width: 3, color: '#ffffff88' },
  shadow: { y: 2, blur: 5, color: '#00000088' },
});

const golden = {
  ...body,
  fill: gold,
  edge: { width: 3, color: '#8f5314' },
  light: '#fff6d8',
  shade: '#b96f17',
} as const;

const frames = {
  /** Main button. */
  gold: golden,
  /** Main button of a window with only one button. */
  goldLarge: { ...golden, height: 96, radius: 16 },
  /** Secondary button. */
  jade: {
    ...body,
    fill: jade,
    edge: { width: 3, color: '#155c55' },
    light: '#eafff9',
    shade: '#24776b',
  },
  /** Locked button. It can still be tapped, and then shows the reason. */
  grey: {
    ...body,
    fill: grey,
    edge: { width: 3, color: '#55575c' },
    light: '#eeeeea',
    shade: '#626469',
  },
  /** Button on pictures, for less important actions. */
  dark: {
    ...body,
    fill: ['#3b4d6c', '#1b2740'],
    edge: { width: 3, color: '#b98d43' },
    light: '#6f86ad',
    shade: '#111a2c',
  },

  /** Background of windows. */
  paper: {
    radius: 16,
    height: 160,
    fill: paper,
    edge: { width: 4, color: '#9a6b2f' },
    inner: { width: 3, color: '#fff5dc' },
    vignette: '#b4833a44',
    shadow: { y: 6, blur: 18, color: '#000000aa' },
  },
  night: {
    radius: 14,
    height: 120,
    fill: night,
    edge: { width: 3, color: '#b98d43' },
    inner: { width: 2, color: '#00000066' },
    shadow: { y: 6, blur: 18, color: '#000000aa' },
  },
  titleBar: {
    radius: 14,
    height: 62,
    fill: ['#33445f', '#1a2437'],
    edge: { width: 3, color: '#b98d43' },
    light: '#5a6f92',
    shadow: { y: 3, blur: 8, color: '#00000088' },
  },
  header: { radius: 0, height: 74, fill: ['#26334a', '#141c2c'], under: { width: 3, color: '#b98d43' } },
  footer: { radius: 0, height: 128, fill: night, over: { width: 3, color: '#b98d43' } },
  backdrop: { radius: 0, height: 200, fill: ['#1a2740', '#0f1626'] },
  row: { radius: 10, height: 72, fill: ['#f3e2bc', '#e9d4a4'], edge: { width: 2, color: '#c9a868' } },
  rowChosen: { radius: 10, height: 72, fill: ['#fff3cf', '#f6dc98'], edge: { width: 3, color: '#d8902a' } },
  /** Semi-transparent brown cover, for example for a locked row. */
  veil: { radius: 10, height: 72, fill: ['#4b321630'] },
  field: { radius: 8, height: 48, fill: ['#e8d3a455'] },
  picture: { radius: 12, height: 120, fill: ['#7fb0a8', '#28485e'], edge: { width: 3, color: '#a97b3c' } },
  tip: {
    radius: 12,
    height: 80,
    fill: ['#0b101ce0'],
    edge: { width: 2, color: '#b9945088' },
    shadow: { y: 3, blur: 8, color: '#00000088' },
  },
  pill: { radius: 20, height: 40, fill: ['#0b0f18cc'], edge: { width: 2, color: '#b9945055' } },
  /** Background of rewards that the player has received. */
  gain: {
    radius: 21,
    height: 42,
    fill: ['#4a3313f2', '#22170aee'],
    edge: { width: 2, color: '#f0c25e' },
    shadow: { y: 2, blur: 6, color: '#00000088' },
  },
  /** Button that looks like `pill`, but has a larger touch area. */
  pillButton: {
    radius: 20,
    height: 72,
    margin: 16,
    fill: ['#0b0f18cc'],
    edge: { width: 2, color: '#b9945055' },
  },
  /** Small red background for a text, for example under a portrait. */
  badge: { radius: 10, height: 34, fill: ['#7a2418', '#43110c'], edge: { width: 2, color: '#c49a4a' } },
  input: {
    radius: 10,
    height: 64,
    fill: ['#fffaf0', '#f7ecd2'],
    edge: { width: 2, color: '#b08a4a' },
    inner: { width: 2, color: '#00000012' },
  },
  cover: { radius: 0, height: 16, fill: ['#000000'] },
  /** Black cover with round corners, for icons. */
  iconCover: { radius: 10, height: 40, fill: ['#000000'] },
  /** Gradient over the lower part of a picture, which makes texts readable. */
  dusk: { radius: 0, height: 240, fill: ['#0b101c00', '#0b101c66', '#0b101cf2'] },
  /** Gradient over the upper part of a picture. */
  nightfall: { radius: 0, height: 120, fill: ['#0b101cf2', '#0b101c66', '#0b101c00'] },

  tab: {
    radius: 12,
    height: 62,
    fill: ['#35465f', '#202c41'],
    edge: { width: 3, color: '#5c5138' },
    open: true,
  },
  tabChosen: {
    radius: 12,
    height: 62,
    fill: ['#f8ecd2', '#f3e2bd'],
    edge: { width: 3, color: '#9a6b2f' },
    open: true,
  },

  barBack: { radius: 17, height: 34, fill: ['#5d4323b0'], edge: { width: 2, color: '#9a6b2f' } },
  /** Background of bars over a scene. */
  barNight: { radius: 15, height: 30, fill: ['#05080dcc'], edge: { width: 2, color: '#8d6b35' } },
  barThin: { radius: 7, height: 14, fill: ['#05080dcc'], edge: { width: 2, color: '#8d6b35' } },
  barJade: { radius: 15, height: 30, fill: ['#a8f5cc', '#2f9d73'] },
  barGold: { radius: 15, height: 30, fill: ['#ffe9a8', '#dd9426'] },
  barRed: { radius: 15, height: 30, fill: ['#ff9b80', '#cf2f22'] },
  barExp: { radius: 4, height: 8, fill: ['#a8f5cc', '#2f9d73'] },
  lifeBack: { radius: 4, height: 9, fill: ['#0b101cd0'], edge: { width: 1, color: '#00000099' } },
  lifeOwn: { radius: 3, height: 7, fill: ['#b6f7b0', '#3fae54'] },
  lifeFriend: { radius: 3, height: 7, fill: ['#a9dcff', '#3b84cf'] },
  lifeFoe: { radius: 3, height: 7, fill: ['#ffa48c', '#d23a28'] },
  scrollBar: { radius: 4, height: 16, fill: ['#9a6b2f88'] },

  box: { radius: 8, height: 40, fill: ['#fffaf0', '#efdfb8'], edge: { width: 3, color: '#9a6b2f' } },
  boxChosen: { radius: 8, height: 40, fill: jade, edge: { width: 3, color: '#155c55' }, tick: '#07393a' },
  round: {
    radius: 39,
    height: 78,
    glow: ['#3c536f', '#141c2b'],
    edge: { width: 4, color: '#c49a4a' },
    shadow: { y: 4, blur: 8, color: '#00000099' },
  },
  roundChosen: {
    radius: 39,
    height: 78,
    glow: ['#8a6d2c', '#2b2110'],
    edge: { width: 5, color: '#ffd66b' },
    shadow: { y: 0, blur: 12, color: '#ffcf5a' },
  },
  /** Ring around a selected round picture. */
  ring: {
    radius: 39,
    height: 78,
    edge: { width: 5, color: '#ffd66b' },
    shadow: { y: 0, blur: 14, color: '#ffcf5a' },
  },
  /** Cover of a round button that is locked or cooling down. */
  roundShade: { radius: 39, height: 78, fill: ['#05080dc8'] },
  close: {
    radius: 28,
    height: 72,
    margin: 8,
    glow: ['#8a4a2c', '#4a1d10'],
    edge: { width: 3, color: '#e0b15c' },
    cross: '#ffe9bf',
    shadow: { y: 3, blur: 6, color: '#00000088' },
  },
  // Frame over the edge of a portrait. Its corners are almost square, like those of the pictures.
  portrait: { radius: 3, height: 84, edge: { width: 5, color: '#a97b3c' } },
  portraitChosen: {
    radius: 3,
    height: 84,
    edge: { width: 6, color: '#ffd66b' },
    shadow: { y: 0, blur: 12, color: '#ffcf5a' },
  },
  portraitSilver: { radius: 3, height: 84, edge: { width: 6, color: '#b9c4d6' } },
  medalGold: medal('#ffe9a8', '#dd9426', '#8f5314'),
  medalSilver: medal('#f4f7fb', '#97a3b8', '#55607a'),
  medalBronze: medal('#f2c39a', '#b0642f', '#6b3414'),
  /** Frame around the control that a guide asks the player to tap. */
  focus: {
    radius: 16,
    height: 64,
    edge: { width: 5, color: '#ffe08a' },
    inner: { width: 2, color: '#8f5314' },
    shadow: { y: 0, blur: 14, color: '#ffcf5a' },
  },
  redPoint: { radius: 11, height: 22, glow: ['#ff9a86', '#c01c10'], edge: { width: 2, color: '#ffffff55' } },

  quality0: slot('#5c5138', '#141c2b', '#26334a'),
  quality1: slot('#8c93a3', '#3b4150'),
  quality2: slot('#5fae6b', '#1f4a35'),
  quality3: slot('#4d9be0', '#1b3f66'),
  quality4: slot('#a86fe0', '#41235f'),
  quality5: slot('#f0a035', '#6b3c0d'),
  quality6: slot('#ef5a4c', '#6d1a1a'),
} satisfies Record<string, FrameStyle>;

/** Text on a light background, such as the frame `paper`. */
const onPaper = {
  heading: { fontFamily: DISPLAY, fontSize: 32, textColor: 0x5a3510, letterSpacing: 3 },
  strong: { fontSize: 24, textColor: 0x43290f, bold: true },
  text: { fontSize: 24, textColor: 0x4b3216 },
  speech: { fontSize: 30, textColor: 0x4b3216, lineSpacing: 12 },
  quiet: { fontSize: 20, textColor: 0x7a5a33 },
  gain: { fontSize: 24, textColor: 0x1d8a4c, bold: true },
  lack: { fontSize: 24, textColor: 0xc0392b, bold: true },
} as const;

const texts = {
  ...onPaper,

  // Text on a dark background
  title: { fontFamily: DISPLAY, fontSize: 38, textColor: 0xffe2a3, letterSpacing: 6 },
  /** Large text over a scene, for example the name of a place or a boss. */
  place: {
    fontFamily: DISPLAY,
    fontSize: 30,
    textColor: 0xffe9bf,
    letterSpacing: 5,
    bold: true,
    stroke: 3,
    strokeColor: 0x2a1203,
  },
  bright: { fontSize: 24, textColor: 0xf3ead6 },
  small: { fontSize: 18, textColor: 0xc9bd9f },
  label: { fontSize: 22, textColor: 0xe9d9b4, bold: true, stroke: 2, strokeColor: 0x2a1203 },
  number: { fontSize: 28, textColor: 0xffcf5a, bold: true, stroke: 2, strokeColor: 0x2a1203 },
  shout: { fontFamily: DISPLAY, fontSize: 64, textColor: 0xffcf5a, stroke: 3, strokeColor: 0x2a1203 },
  /** Star that the player hasn't earned yet. Readable on any background. */
  starEmpty: { fontSize: 28, textColor: 0x8d7750 },
  /** Star of the second tier, which replaces a yellow star. */
  starRed: { fontSize: 28, textColor: 0xff7a5c, bold: true, stroke: 2, strokeColor: 0x2a1203 },
  /** Star of the third tier, which replaces a red star. */
  starViolet: { fontSize: 28, textColor: 0xd79bff, bold: true, stroke: 2, strokeColor: 0x2a1203 },
  gainBright: { fontSize: 24, textColor: 0x9df0b2, bold: true },
  lackBright: { fontSize: 24, textColor: 0xff8f7d, bold: true },

  // Text on buttons and tabs
  gold: { fontSize: 28, textColor: 0x5b2c07, bold: true },
  goldLarge: { fontSize: 36, textColor: 0x5b2c07, bold: true, letterSpacing: 4 },
  jade: { fontSize: 28, textColor: 0x07393a, bold: true },
  grey: { fontSize: 28, textColor: 0x3b3c40, bold: true },
  dark: { fontSize: 26, textColor: 0xffe2a3, bold: true },
  tab: { fontSize: 27, textColor: 0xcdbb92, bold: true },
  tabChosen: { fontSize: 27, textColor: 0x5a3510, bold: true },
  bar: { fontSize: 18, textColor: 0xffffff, bold: true, stroke: 2, strokeColor: 0x1a1008 },
  count: { fontSize: 20, textColor: 0xffffff, bold: true, stroke: 2, strokeColor: 0x000000 },
} as const;

export const style = { frames, texts };

/** Background colours for which text colours are adjusted. */
export const grounds = { paper: 0xefdfba, night: 0x172031 } as const;
export type Ground = keyof typeof grounds;

export const isForPaper = (name: TextName | undefined): boolean => Boolean(name && name in onPaper);

export type FrameName = keyof typeof frames;
export type TextName = keyof typeof texts;
