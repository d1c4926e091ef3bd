/*
 * Describes the looks and layouts of the tournament's pages, rows and buttons, which the view
 * classes find by skin name. Most skins are plain arrangements of parts. The bracket is calculated
 * instead: `places` turns the matches of `SIDES` into positions, and from these come the cells,
 * the lines and the bet buttons, all measured with the same constants. The states of a skin are
 * the values that its view assigns to `currentState`.
 */
import type { Button } from '#platform/kit/Button';
import { button, frame, group, image, label, list, scroller, untouched, whole } from '#platform/kit/parts';
import { column, fill, free, layers, type PartSpec, part, row, skin, space } from '#platform/kit/skin';
import type { PathGraph } from '#ui/PathGraph';
import { centred, PAGE_WIDTH, panelBottomView, sheet } from '#ui/widgets/blocks';
import { betBtnOf, FIGHTS, fighterOf, PLACES, pathOf, SIDES } from './bracket';
import type { OnePunchPlayerItem } from './OnePunchMainView';

/**
 * Starts empty. `OnePunchStackView` passes this group to its `TabSwitch`.
 */
export const OnePunchStackViewSkin = skin({ parts: { viewStack: group() } });

const ways = {
  infoBtn: button('dark', '规则', { width: 116 }),
  shopBtn: button('dark', '商店', { width: 116 }),
} as const;

/**
 * The view fills `ruleTxt` at run time. The text wraps and lies in a scroller that takes the
 * height left by the other rows, so long rules don't push the buttons away.
 */
export const OnePunchEntranceViewSkin = skin({
  parts: {
    bannerImg: image('resource/assets/res/ui/funcView/punch~一拳争霸.jpg', { width: 690, height: 220 }),
    titleTxt: label('heading', '武道会规则'),
    ruleScroller: scroller({
      ruleGrp: group(
        { fillsWidth: true },
        { ruleTxt: label('text', '', { wrap: true, fillsWidth: true, lineSpacing: 10 }) },
        column({ pad: 20 }, 'ruleTxt'),
      ),
    }),
    shopBtn: button('jade', '商 店', { width: 220 }),
    applyBtn: button('gold', '报 名', { width: 260 }),
  },
  layout: column(
    { gap: 16, align: 'fill' },
    'bannerImg',
    row({ justify: 'center' }, 'titleTxt'),
    fill(column({ frame: 'field', align: 'fill' }, fill('ruleScroller'))),
    row({ gap: 30, justify: 'center' }, 'shopBtn', 'applyBtn'),
  ),
});

// Ranking

export const OnePunchRankViewSkin = skin({
  parts: {
    mathNameTxt: label('heading'),
    infoBtn: ways.infoBtn,
    rankTitle: label('quiet', '排名'),
    rankTxt: label('strong', '', { fontSize: 30 }),
    scoreTitle: label('quiet', '积分'),
    scoreTxt: label('strong', '', { fontSize: 30 }),
    rankScroller: scroller({
      rankList: list({ itemRenderer: 'OnePunchRankListItem1', gap: 4, emptyText: '尚无人上榜' }),
    }),
    recordTitle: label('heading', '我的战绩', { fontSize: 26 }),
    recordScroller: scroller({
      recordList: list({ itemRenderer: 'OnePunchRankListItem2', gap: 4, emptyText: '尚无战绩' }),
    }),
  },
  layout: column(
    { gap: 10, align: 'fill' },
    row(
      { gap: 12 },
      'mathNameTxt',
      space(),
      'rankTitle',
      'rankTxt',
      space(10),
      'scoreTitle',
      'scoreTxt',
      space(10),
      'infoBtn',
    ),
    fill('rankScroller', 3),
    row({ justify: 'center' }, 'recordTitle'),
    fill('recordScroller', 2),
  ),
});

/**
 * Keys are the results of `lookOf`. State 1 makes the background fainter and state 2 leaves it
 * unchanged, which gives striped lists.
 */
const twoLooks = { 1: { set: { ground: { alpha: 0.6 } } }, 2: {} } as const;
const ground = frame('row', whole);

/**
 * The box of fixed width around the rank makes the names begin at the same position, whether the
 * rank has one digit or three.
 */
export const OnePunchRankListItem1Skin = skin({
  height: 56,
  parts: {
    ground,
    rankTxt: label('strong', '', centred),
    nameTxt: label('text'),
    scoreTitle: label('quiet', '积分'),
    scoreTxt: label('strong'),
  },
  layout: layers(
    {},
    'ground',
    row(
      { pad: [4, 22], gap: 14 },
      layers({ width: 60, height: 40 }, 'rankTxt'),
      'nameTxt',
      space(),
      'scoreTitle',
      'scoreTxt',
    ),
  ),
  states: twoLooks,
});

/**
 * Both states set text and colour together, so a flag can switch between them without leftovers.
 */
const flag = (text: string, textColor: number) => ({ set: { flagTxt: { text, textColor } } });
export const OnePunchFlagSkin = skin({
  width: 44,
  height: 44,
  parts: { flagTxt: label('heading', '', { fontSize: 30 }) },
  layout: row({ justify: 'center' }, 'flagTxt'),
  states: { 1: flag('胜', 0x1d8a4c), 2: flag('负', 0xc0392b) },
});
/**
 * One description serves both flags of a row. Each becomes its own part, and the row sets their
 * states separately.
 */
const result = part('View', { skinName: 'OnePunchFlagSkin' });

/**
 * Mirrors the two fighters around the word in the middle: name and flag on the left, flag and name
 * on the right, with a flexible space on either side of the word.
 */
export const OnePunchRankListItem2Skin = skin({
  height: 56,
  parts: {
    ground,
    numTxt: label('quiet', '', centred),
    nameTxt: label('text'),
    ownFlag: result,
    versusTxt: label('quiet', '对'),
    otherFlag: result,
    onameTxt: label('text'),
  },
  layout: layers(
    {},
    'ground',
    row(
      { pad: [4, 22], gap: 12 },
      layers({ width: 50, height: 40 }, 'numTxt'),
      'nameTxt',
      'ownFlag',
      space(),
      'versusTxt',
      space(),
      'otherFlag',
      'onameTxt',
    ),
  ),
  states: twoLooks,
});

// Bracket with eight fighters on each side. Their lines meet in the middle.

const NAME_WIDTH = 170;
const NAME_HEIGHT = 66;
/**
 * Distance from the top of one name to the top of the next. With names 66 pixels high, 12 pixels
 * stay free between them.
 */
const PITCH = 78;
const TOP = 110;
/** Distance in pixels between the names and the edge of the page. */
const INSET = 12;
/** Horizontal position where each segment of a fighter's line ends, in pixels. */
const REACH = [204, 246, 296, PAGE_WIDTH / 2];
const BUTTON = 72;

/** Returns the vertical centre of `count` neighbouring fighters, beginning with the index `first`. */
const middle = (first: number, count: number) => TOP + NAME_HEIGHT / 2 + PITCH * (first + (count - 1) / 2);

/**
 * Builds the line from a fighter's name to the middle of the page, as groups of points in brackets
 * joined by '|'. The groups run from the name inwards. `index` is the fighter's position on the
 * side, from 0 to 7.
 */
function wayUp(side: number, index: number): string {
  // Calculates with the left side and mirrors x for the right one, so both halves stay
  // symmetrical.
  const at = (x: number, y: number) => `[${side ? PAGE_WIDTH - x : x},${y}]`;
  // Vertical positions of the line: at the fighter, and in the middle of two, four and eight fighters.
  const heights = [1, 2, 4, 8].map(count => middle(index - (index % count), count));
  // Each step goes sideways to its `REACH` and then vertically to the height where the next step
  // begins. For index 5 the heights are 533, 494, 572 and 416: the remainder of the division moves
  // the start back to the first of the 2, 4 or 8 fighters that share the height. The first group
  // there is (182,533), (204,533), (204,494), because the names end at 12 + 170.
  const parts = [0, 1, 2].map(step =>
    [
      at(step ? REACH[step - 1] : INSET + NAME_WIDTH, heights[step]),
      at(REACH[step], heights[step]),
      at(REACH[step], heights[step + 1]),
    ].join(','),
  );
  const centre = at(REACH[3], heights[3]);
  // The last stretch goes to the centre of the page and then 90 pixels up, from 416 to 326. Lines
  // from both sides share this upright piece.
  parts.push(`${at(REACH[2], heights[3])},${centre}`, `${centre},${at(REACH[3], heights[3] - 90)}`);
  return parts.map(points => `(${points})`).join('|');
}

/**
 * Two neighbouring indexes belong to one match. Match 5 is in row 2 on the left, so its place 2
 * gets index 2 * 2 + 2 - 1 = 5. Match 6 gives the same index on the right.
 */
const places = SIDES.flatMap((matches, side) =>
  matches.flatMap((match, row) => PLACES.map(place => ({ match, place, side, index: 2 * row + place - 1 }))),
);
/**
 * `Object.fromEntries` types its keys as plain strings. The cast restores the name pattern that
 * the main view relies on.
 */
const fighters = Object.fromEntries(
  places.map(({ match, place, side, index }) => [
    fighterOf(match, place),
    part('OnePunchPlayerItem', { [side ? 'right' : 'left']: INSET, top: TOP + PITCH * index }),
  ]),
) as Record<ReturnType<typeof fighterOf>, PartSpec<OnePunchPlayerItem>>;
/**
 * The points already count from the corner of the page, so each graph stays at 0, 0.
 */
const paths = Object.fromEntries(
  places.map(({ match, place, side, index }) => [
    pathOf(match, place),
    part('PathGraph', { left: 0, top: 0, strokeWeight: 5, paths: wayUp(side, index) }),
  ]),
) as Record<ReturnType<typeof pathOf>, PartSpec<PathGraph>>;

/**
 * Places a button where the lines of the two opponents meet. For [5, 7] the side is 0 and the
 * first fighter has index 4, so x is 246 + 10 = 256 and y is 572, the middle of the four fighters
 * 4 to 7. Half of `BUTTON` is subtracted to centre it there. The final sits in the middle of the
 * page instead, at the height 416.
 */
function betBtn(matches: readonly number[]): PartSpec<Button> {
  const isFinal = matches.length === 8;
  const side = matches[0] % 2 ? 0 : 1;
  const first = isFinal ? 0 : 2 * SIDES[side].indexOf(matches[0]);
  // The logarithm turns 1, 2 or 4 matches into the index 0, 1 or 2 of `REACH`. Other lengths would
  // give no valid index, so the final with its 8 is handled apart.
  const x = isFinal ? PAGE_WIDTH / 2 : REACH[Math.log2(matches.length)] + 10;
  const y = middle(first, isFinal ? 8 : 2 * matches.length);
  return part('Button', {
    skinName: 'OnePunchBetBtnSkin',
    left: (side ? PAGE_WIDTH - x : x) - BUTTON / 2,
    top: y - BUTTON / 2,
    visible: false,
  });
}
/**
 * Covers the fights of all rounds. They can be created together because the buttons start hidden,
 * and the main view shows those of the current stage.
 */
const bets = Object.fromEntries(
  Object.values(FIGHTS)
    .flat()
    .map(matches => [betBtnOf(matches), betBtn(matches)]),
) as Record<ReturnType<typeof betBtnOf>, PartSpec<Button>>;

export const OnePunchMainViewSkin = skin({
  parts: {
    bgImg: image('', {
      left: (PAGE_WIDTH - 750) / 2,
      top: 0,
      clipRect: { x: 28, y: 0, width: PAGE_WIDTH, height: 864 },
    }),
    rim: frame('portrait', { left: 0, right: 0, top: 0, height: 864, ...untouched }),
    titleGrp: group(
      { horizontalCenter: 0, top: 10, ...untouched },
      { mathNameTxt: label('title'), stateNameTxt: label('number'), stateTimeTxt: label('bright') },
      column(
        { frame: 'pill', pad: [6, 30], gap: 2 },
        'mathNameTxt',
        row({ gap: 14 }, 'stateNameTxt', 'stateTimeTxt'),
      ),
    ),
    ...paths,
    ...fighters,
    championGrp: group(
      { horizontalCenter: 0, top: 170 },
      {
        championTitle: label('number', '冠 军'),
        championIcon: part('PlayerHeadIcon', { width: 96, height: 96 }),
        championItem: part('OnePunchPlayerItem'),
      },
      column({ gap: 6 }, 'championTitle', 'championIcon', 'championItem'),
    ),
    ...bets,
    infoBtn: button('dark', '规则', { left: 10, bottom: 14, width: 116 }),
    shopBtn: button('dark', '商店', { right: 10, bottom: 14, width: 116 }),
  },
  layout: free,
});

/**
 * Takes its size from the constants of the bracket, since the lines start at the right edge and at
 * half the height of this cell.
 */
export const OnePunchPlayerItemSkin = skin({
  width: NAME_WIDTH,
  height: NAME_HEIGHT,
  frame: 'tip',
  parts: {
    nameTxt: label('bright', '', { ...centred, fontSize: 22 }),
  },
  layout: free,
  states: { 1: {}, 2: { set: { nameTxt: { alpha: 0.5 } } } },
});

/**
 * Both looks share one size, so the main view can swap `skinName` without moving the button off
 * its place in the bracket.
 */
const betButton = (look: 'round' | 'roundChosen', text: string) =>
  skin({
    width: BUTTON,
    height: BUTTON,
    parts: { ground: frame(look, whole), betTxt: label('number', text, { ...centred, fontSize: 22 }) },
    layout: free,
  });
export const OnePunchBetBtnSkin = betButton('round', '下注');
export const OnePunchBetBtnSkin2 = betButton('roundChosen', '已注');

// Bets

const marked = (text: string) =>
  group(
    { ...untouched },
    { flagTxt: label('count', text) },
    row({ frame: 'badge', pad: [4, 12] }, 'flagTxt'),
  );

/**
 * Used for both cards, so they can't differ in size or skin.
 */
const fighter = part('OnePunchRadioBtn');
export const OnePunchBetWindowSkin = skin({
  width: 660,
  parts: {
    panelBottomView,
    leftRadio: fighter,
    versusTxt: label('heading', '对', { fontSize: 40 }),
    rightRadio: fighter,
    betList: list({ itemRenderer: 'OnePunchBetItem', gap: 8, virtual: false }),
    betMark: label('gain', '本轮已下注，静候佳音'),
  },
  frame: 'paper',
  layout: sheet(
    { pad: 28, gap: 18 },
    row({ gap: 16, justify: 'center' }, 'leftRadio', 'versusTxt', 'rightRadio'),
    'betList',
    row({ justify: 'center' }, 'betMark'),
  ),
});

/**
 * The parts overlap freely: picture, shade, rim and then the texts. `#choose` sets the states,
 * which change nothing but the rim.
 */
export const OnePunchRadioBtnSkin = skin({
  width: 250,
  height: 330,
  frame: 'quality0',
  parts: {
    bustImg: image('', { horizontalCenter: 0, top: 8, height: 300 }),
    shade: frame('dusk', { left: 5, right: 5, bottom: 5, height: 160 }),
    rim: frame('portrait', whole),
    infoGrp: group(
      { horizontalCenter: 0, bottom: 14 },
      {
        nameTxt: label('label', '', { fontSize: 24 }),
        levelTitle: label('small', '等级'),
        levelTxt: label('bright', '', { fontSize: 20 }),
        powerTitle: label('small', '战力'),
        powerTxt: label('number', '', { fontSize: 22 }),
      },
      column(
        { gap: 4 },
        'nameTxt',
        row({ gap: 6 }, 'levelTitle', 'levelTxt', space(6), 'powerTitle', 'powerTxt'),
      ),
    ),
    betFlag: { ...marked('已下注'), props: { right: 10, top: 10, ...untouched } },
  },
  layout: free,
  states: { up: {}, upAndSelected: { set: { rim: { frame: 'portraitChosen' } } } },
});

/** Only the amount, because the row already shows the picture of the money. */
export const OnePunchStakeSkin = skin({
  parts: { itemCostTxt_1: label('strong') },
  layout: row({}, 'itemCostTxt_1'),
});

/**
 * `betFlag` and the pair of `costView` and `betBtn` replace each other: the row's view hides the
 * price and the button once a bet exists.
 */
export const OnePunchBetItemSkin = skin({
  height: 92,
  parts: {
    ground,
    iconImg: image('', { width: 64, height: 64 }),
    costView: part('CostView', { skinName: 'OnePunchStakeSkin' }),
    betFlag: marked('已下注'),
    betBtn: button('gold', '下 注', { width: 150 }),
  },
  layout: layers(
    {},
    'ground',
    row({ pad: [10, 20], gap: 16 }, 'iconImg', 'costView', 'betFlag', space(), 'betBtn'),
  ),
});
