import { type Brush, newBrush } from '../paint';
import { bust, head } from '../portraits';
import { randomOf } from '../random';
import { paintBuilding } from '../scenery/buildings';
import { moods } from '../scenery/moods';
import { gold, paintWords, type WordStyle, words } from '../type';
import { banner, resultBanner } from './banners';
import { chapterMap, chapterSign, chart } from './chart';
import { bar, cell, panel, panels, qualities, qualityOf, ring, seal } from './frames';
import { hasSubject } from './glyphs';
import { currencyIcon, emptySlot, face, gem, itemIcon, medal, vessel } from './icons';
import * as marks from './marks';
import { knownPhrase, phraseOf, spoken } from './phrases';
import { background, loginPicture, showcase } from './scenes';

type Paint = (name: string, found: RegExpExecArray) => Brush;

const letterings = new Set<Paint>();

/** Returns a function that draws the text for a picture's name. The letters have the size `size`. */
function lettering(size: number, more: Partial<WordStyle> = {}): Paint {
  const paint: Paint = name => words(phraseOf(name), { ...gold, ...more, size });
  letterings.add(paint);
  return paint;
}

/** Style for small texts and for texts in front of a scene. */
const plain: Partial<WordStyle> = { face: 'heavy', colours: ['#fffbe3', '#ffd66b'] };

const dark: WordStyle = { ...gold, ...plain, colours: ['#5a3510', '#3d2108'], edge: '#fff4d0' };
const done: WordStyle = { ...dark, colours: ['#2a9d5a', '#14723a'] };

const scene =
  (width: number, height: number): Paint =>
  name =>
    background(name, width, height);
const stand =
  (width: number, height: number): Paint =>
  name =>
    showcase(name, width, height);
const wide =
  (width: number, height: number, text = ''): Paint =>
  name =>
    banner(name, width, height, knownPhrase(name) ?? text, /_stage(~|$)/.test(name));

/**
 * Returns a quarter of the upper part of a picture. `tall` is the height of this part. `place` is 0 for the upper left
 * quarter, 1 for the upper right one, 2 for the lower left one and 3 for the lower right one.
 */
function quarterOf({ canvas }: Brush, tall: number, place: number): Brush {
  const [width, height] = [canvas.width / 2, tall / 2];
  const brush = newBrush(width, height);
  brush.drawImage(canvas, -(place % 2) * width, -Math.floor(place / 2) * height);
  return brush;
}

/**
 * Returns a pattern for files whose name starts with one of the words, or whose folder has one of the words as its
 * name.
 */
const begins = (words: string) => new RegExp(`(?:^|/)(?:${words.replaceAll(' ', '|')})[_/][^/]*$`);
/** Returns a pattern for files whose name or folder contains one of the words. */
const says = (words: string) =>
  new RegExp(`(?:^|[_/.])(?:${words.replaceAll(' ', '|')})(?![a-zA-Z])/?[^/]*$`);

/** Drawings for empty rune slots, by the type of rune. */
const runeSlots = ['fluffy-cloud', 'mountains', 'moon', 'sun', 'galaxy'];
const slots =
  'broadsword crested-helmet chest-armor belt armored-pants boots gauntlet gem-necklace diamond-ring feathered-wing cauldron'.split(
    ' ',
  );
/** Titles of the events on the first seven days after a server has opened. */
const days = ['初入江湖', '结伴闯关', '六道轮回', '封魔古台', '浴血沙场', '王者荣誉', '霸主争夺'];
/** Titles of the pages in the window for free rewards. */
const welfare = ['月卡特权', '每日签到', '等级礼包', '每日福利', '礼包兑换', '江湖公告'];

const bars = [
  ['#ffb09a', '#cf2f22'],
  ['#ffc48a', '#e0701c'],
  ['#fff0a0', '#d9a01c'],
  ['#c0f5a8', '#3aa04a'],
  ['#a8e8ff', '#2f86d0'],
  ['#dcbcff', '#8444cf'],
  ['#ffc0dc', '#d0407f'],
];

/**
 * Functions that draw a picture, by its path without the extension. The first matching row is used. So names from the
 * tables come first, then names from the game's code, then folders, and general words last.
 */
const kinds: readonly (readonly [path: RegExp, paint: Paint])[] = [
  // Bars behind the titles of attributes
  [
    /equip_star_bg_(\d)$/,
    (_, found) =>
      panel(550, 34, {
        ...panels.band,
        face: [['#33445f', '#5c3a1c', '#5a2430', '#3c2a5c'][Number(found[1]) - 1], '#141c2b'],
        radius: 6,
      }),
  ],
  // Diamonds. The number in the name is the quality, starting with 1.
  [/diamond_icon_(\d)$/, (_, found) => gem(40, Number(found[1]) - 1)],
  [begins('item equip goods'), name => itemIcon(name, 100)],
  [/\/face_([^/]+)$/, (_, found) => face(found[1], 96)],
  [begins('skill'), name => medal(name, 96, 'skill')],
  [begins('buff'), name => medal(name, 48, 'buff')],
  [begins('currency money'), name => currencyIcon(name, 48)],
  [begins('btn func'), name => medal(name, 96, 'function', /_down|_select/.test(name))],
  [/timeLimit_pageIcon_(\w+)$/, (_, found) => medal(found[1], 96, 'function')],
  [begins('head h sbtn lord create_head changeSex_head boss(?!_(?:hp|quality))'), name => head(name, 120)],
  [/stage_map_land$/, chapterMap],
  [/stage_map_sign$/, chapterSign],
  [/stage_map_passed$/, () => seal(52, '通关', '#a8432f', '#5a1a14')],
  // Quarters of posters
  [
    /(poster_\w+)_([1-4])$/,
    (_, found) => quarterOf(background(found[1], 694, 640), 380, Number(found[2]) - 1),
  ],
  [/preload[_/]bg[^/]*$|loadbg[^/]*$/, () => loginPicture(750, 1624)],
  [/create_role_bg[^/]*$/, scene(750, 1206)],
  [/login_bg$/, () => panel(560, 420, panels.paper)],
  [/preload_word$/, lettering(150, { spacing: 20, glow: '#ff9a5c' })],
  [/preload_bar_bg$/, () => bar(728, 30, undefined)],
  [/preload_bar_thumb$/, () => bar(728, 30, ['#ffe5a0', '#f4b544', '#d88a22'])],
  [/preload_login_bar_light$/, () => marks.softLight(69, 92, '#ffe9a8cc')],
  [/preload_small_loading(\d+)$/, (_, found) => marks.waiting(Number(found[1]), 100, 126)],
  [/create_role_story/, name => verse(spoken(name) || '落霞与孤鹜齐飞')],
  [
    /serverlist_state_(idle|crowded|busy)$/,
    (_, found) => marks.dot(26, { idle: '#4fd07f', crowded: '#f2a53a', busy: '#e0402c' }[found[1]]!),
  ],
  [/alert_bg_3$/, () => panel(620, 420, panels.paper)],
  [/alert_bg_[12]$/, () => panel(560, 260, panels.inset)],
  [/alert_figure/, () => marks.flourish(320, 34)],
  [/btn_bg/, () => panel(180, 72, panels.gold)],
  [/serverlist_btn_2$|btn_close|close_btn/, () => marks.closeButton(72)],
  [/die_face_(\d)$/, (_, found) => marks.dieFace(104, Number(found[1]))],
  [/check_btn_2$/, () => marks.tickBox(40)],
  [/check_btn_1$/, () => marks.tick(40)],
  [/player_shadow$|\/hero\/[^/]+$/, () => marks.shadow(121, 80)],
  [says('arrow'), () => marks.arrow(33, 23)],
  // Names can be close to each other, so this band is empty at both sides.
  [/bg_common_72$/, () => darkBand(229, 26, 126)],
  [/bg_common_73$/, () => darkBand(160, 30)],
  [/bg_common_\d+$|label_bg$/, () => panel(180, 36, panels.band)],
  [/boss_hp_bg/, () => bar(440, 26, undefined)],
  [/boss_hp_bar_(\d)$/, (_, found) => bar(440, 26, bars[(Number(found[1]) + 6) % 7])],
  [/qt_(\d)$/, (_, found) => cell(100, qualityOf(found[1]))],
  [/qs_(\d)$/, (_, found) => ring(76, qualityOf(found[1]))],
  [/(?:boss_quality_|fetter_quality_|bg_head_icon_)(\d)$/, (_, found) => ring(110, qualityOf(found[1]))],
  [
    /qc_(\d)$/,
    (_, found) =>
      panel(84, 30, {
        ...panels.band,
        face: [`${qualities[qualityOf(found[1])][0]}dd`, `${qualities[qualityOf(found[1])][1]}dd`],
      }),
  ],
  [
    /qcw_(\d)$/,
    (_, found) => seal(44, '凡凡良优珍极圣神'[qualityOf(found[1])], ...qualities[qualityOf(found[1])]),
  ],
  // Breakthrough level of a companion bond. The picture 0 is for bonds without such levels. It shows the character
  // for "chain".
  [
    /fetter_icon_quality_(\d)$/,
    (_, found) => seal(44, '链壹贰叁肆伍陆柒柒柒'[Number(found[1])], '#a8432f', '#5a1a14'),
  ],
  [/battleSoul_t\d+$/, () => cell(100, 0)],
  [/rune_default_(\d)$/, (_, found) => emptySlot(runeSlots[Number(found[1]) - 1], 100)],
  [/talisman_default_\d$/, () => emptySlot('crystal-ball', 100)],
  [
    /(?:eq|promote_def_bg|wantedTreasure_bg)_?(\d+)$/,
    (_, found) => emptySlot(slots[Number(found[1]) % slots.length], 100),
  ],
  [
    /\/word_rank_([123])$/,
    (_, found) => {
      const place = Number(found[1]) - 1;
      // Colours of the first three ranks: gold, silver and bronze
      const [light, dark] = [
        ['#dd9426', '#97a3b8', '#b0642f'],
        ['#8f5314', '#55607a', '#6b3414'],
      ];
      return seal(60, '壹贰叁'[place], light[place], dark[place]);
    },
  ],
  // Label in the corner of a tab
  [/\/word_冲榜$/, () => seal(27, '冲榜', '#e0701c', '#a8432f', 50)],
  [/promote_word_(\d)$/, (_, found) => seal(36, '首身手足'[Number(found[1])] ?? '首', '#3f8f7a', '#1d4a42')],
  [
    /(?:stoic|peri_boundary)_word_([^/]*)$/,
    name => seal(52, spoken(name).slice(0, 2) || '灵', '#a8432f', '#5a1a14'),
  ],
  [/sex_2$/, () => seal(32, '女', '#e0708f', '#8a2a4f')],
  [/sex_\d$/, () => seal(32, '男', '#4d9be0', '#1b3f66')],
  [/prop_(fire|ice|wood)$/, name => medal(name, 44, 'buff')],
  [/emotion_(\d+)$/, (_, found) => emotion(Number(found[1]))],
  [
    /figure_att_(add|minus)$/,
    (_, found) =>
      words(found[1] === 'add' ? '+' : '-', {
        ...gold,
        face: 'heavy',
        size: 32,
        colours: found[1] === 'add' ? ['#f2ffe8', '#22a04a'] : ['#fff0e0', '#e02a1c'],
      }),
  ],
  [
    /att_[^/]*_(yellow|red)$/,
    (name, found) =>
      words(phraseOf(name), {
        ...gold,
        face: 'heavy',
        size: 32,
        colours: found[1] === 'red' ? ['#fff0e0', '#e02a1c'] : gold.colours,
      }),
  ],
  [/yinYang_figure$/, () => marks.taiji(360)],
  [/vein_figure$/, name => itemIcon(name, 420)],
  [/\/ui\/talisman\/[^/]+$/, name => itemIcon(name, 240)],
  [/slotMa_times_up_/, lettering(36)],
  [/word_s?vip$/, lettering(22, plain)],
  [/\/text\/wz_已(?:领取|完成)$/, lettering(40, done)],
  [/\/text\/wz_[^/]*$/, lettering(40, plain)],
  [/\/fetter_name_[^/]*$/, lettering(28, plain)],
  [/\/fate_desc_[^/]*$/, lettering(28, dark)],
  [/imperialExam_word_rank_\d$/, lettering(24, plain)],
  [/job_(?:hero|soldier)$/, lettering(24, dark)],
  [/order_text_\d$/, name => plate(phraseOf(name))],
  [says('result win lose victory defeat shengli shibai'), name => resultBanner(name, 620, 220)],
  [/create_role_name/, lettering(60, { spacing: 6 })],
  [/\/outside\/([^/]+)\/(\d)(\d+)$/, (_, found) => chart(found[1], Number(found[2]), Number(found[3]))],
  [/\/(?:bust|exam|yingdao|wantedLoad)\/[^/]+$/, bust],
  // Price in yuan. The name contains the number of ingots, and one ingot costs 0.1 yuan.
  [/\/recharge\/text\/\D*(\d+)$/, (_, found) => words(`¥${Number(found[1]) / 10}`, { ...dark, size: 30 })],
  [/\/recharge\/title\/\D*(\d+)$/, (_, found) => words(`${found[1]}元宝`, { ...dark, size: 28 })],
  [/\/icon\/recharge\/\D*(\d+)$/, (_, found) => diamonds(Math.log2(Number(found[1]) / 30))],
  [/\/rewardBox\/\d+_\d$/, name => vessel(treasure(name, 'baoxiang'), 96)],
  [/\/rewardBox\/[^/]+$|wildBoss_xiangzi|dungeon_dream_item|reward_box/, name => treasure(name, 'baoxiang')],
  [
    /\/welfarehall\/(\d)$/,
    (name, found) => banner(`welfare_${name}`, 690, 220, welfare[Number(found[1]) - 1] ?? ''),
  ],
  [/\/funcView\/(\d)$/, (name, found) => banner(name, 690, 220, days[Number(found[1]) - 1] ?? '')],
  [/\/guide_page_[^/]*$/, wide(550, 300)],
  [
    /\/(?:funcView|openServer|continuousLogin\/banner|timeLimit\/banner|dungeon\/material|openGift|banner)\/[^/]+$/,
    wide(690, 220),
  ],
  [/\/activityHall\/bg\/[^/]+$/, wide(682, 100)],
  [/\/oneYuan\/bg\/[^/]+$/, scene(750, 900)],
  [/\/operator\/(?:.*\/)?(?:text|title)\/[^/]+$/, lettering(48)],
  [/\/operator\/(?:.*\/)?bg\/[^/]+$/, stand(750, 900)],
  [/\/operator\//, wide(690, 300)],
  [/firstRechargeAd/, stand(640, 400)],
  [/\/popUp\/[^/]+$/, wide(640, 400, '战灵降世')],
  // Landscapes without a platform for a figure
  [/\/timeLimit\/\w+_scene$/, scene(750, 1206)],
  [/\/ScrambleView\/[^/]+$/, scene(728, 800)],
  [/\/crossServerHall\/bg\/3$/, scene(750, 1206)],
  // Backgrounds of the wedding windows, which show cherry trees
  [/\/fate\/[^.]*wedding[^.]*$/, name => showcase(`cherry_${name}`, 750, 900)],
  [
    /\/(?:fate\/wedding|fate\/image|fate\/house\/build|monsterNian|underTower|wildBoss|painkiller|arena\/bg|crossServerHall(?:\/bg)?|dailyActivity\/bg|timeLimit|diamond|follow|friend)\/[^/]+$/,
    stand(750, 900),
  ],
  [/\/homeCity\/city$/, scene(750, 1624)],
  [/\/homeCity\/dashijie$/, () => landmark(230, 250)],
  [/\/target\/icon\/[^/]+$/, name => itemIcon(name, 140)],
  [/\/(?:role)\/[^/]+$|co_bg_|soul_up_bg|seek_altar_bg/, stand(750, 560)],
  [/\/bg\/[^/]+$|start_bg|ui_plotLoading_\d/, scene(750, 1206)],
  // General words that names of pictures contain
  [says('text word title wz label t'), lettering(40)],
  [says('exp item'), name => currencyIcon(name, 48)],
  [says('tab menu zc xsl underTown_icon'), name => medal(name, 96, 'function')],
  [says('star'), name => marks.star(36, !/0$|grey|dark|off/.test(name))],
  [says('red point dot'), () => marks.dot(24, '#e02a1c')],
  [says('line split'), () => marks.flourish(400, 24)],
  [says('light glow'), () => marks.softLight(200, 200, '#ffe0a0aa')],
  [says('bar progress thumb'), () => bar(400, 26, ['#9af0c8', '#2e9a72'])],
  [says('bg panel frame kuang'), () => panel(320, 160, panels.paper)],
];

/** Draws the picture for a path. If no row of `kinds` matches, it draws the icon of an item. */
export function pictureArt(path: string): Brush {
  const { name, paint, found } = kindOf(path);
  return paint && found ? paint(name, found) : itemIcon(name, 100);
}

/** Matches fonts, figures and landscapes, which other modules draw. */
const OTHER_ART = /_fnt\.|(?:^|\/)(?:map|hero|fashion|node|effect|animator)\//;

/**
 * Returns whether the drawing code doesn't know what a picture shows: the picture is a text that isn't defined, or its
 * name contains no known word.
 */
export function isUnexplained(path: string): boolean {
  if (OTHER_ART.test(path)) return false;
  const { name, paint } = kindOf(path);
  return paint ? letterings.has(paint) && knownPhrase(name) === undefined : !hasSubject(name);
}

function kindOf(path: string): { name: string; paint?: Paint; found?: RegExpExecArray } {
  const bare = path.replace(/\.\w+$/, '');
  const name = bare.slice(bare.lastIndexOf('/') + 1);
  const plain = bare.split('~')[0];
  for (const [pattern, paint] of kinds) {
    const found = pattern.exec(plain);
    if (found) return { name, paint, found };
  }
  return { name };
}

/** Returns a text on a dark panel. The panel makes the text readable on any background. */
function plate(text: string): Brush {
  const brush = panel(84, 44, panels.band);
  paintWords(brush, text, 42, 32, { ...gold, ...plain, size: 28, border: 0.06 });
  return brush;
}

/** Returns a pagoda. It is shown as a building of the home city. */
function landmark(width: number, height: number): Brush {
  const brush = newBrush(width, height);
  brush.translate(width / 2, 0);
  paintBuilding.pagoda(brush, randomOf('landmark'), height - 4, height * 0.96, moods.city.buildings);
  return brush;
}

function emotion(number: number): Brush {
  if (number <= 33) return marks.emoticon(number, 60);
  const width = number < 43 ? 63 : number < 59 ? 75 : number < 68 ? 77 : 90;
  return marks.vipMark(number - 33, width, 21);
}

/** Returns the dark background of a text. `length` is the length of its visible part, which is in the middle. */
function darkBand(width: number, height: number, length = width): Brush {
  const brush = newBrush(width, height);
  brush.beginPath();
  brush.roundRect((width - length) / 2, 0, length, height, height / 2);
  brush.fillStyle = '#0b101ccc';
  brush.fill();
  return brush;
}

/** Returns a shining chest or heap of treasure. It is larger than the icon of an item. */
function treasure(name: string, word: string): Brush {
  const brush = newBrush(160, 160);
  brush.drawImage(marks.softLight(160, 160, '#ffcf6b99').canvas, 0, 0);
  brush.drawImage(itemIcon(`${word}_${name.replace(/[a-z]/gi, '')}`, 160).canvas, 0, 0);
  return brush;
}

/** Returns a heap of one to eight diamonds. `worth` is their number. */
function diamonds(worth: number): Brush {
  const brush = newBrush(160, 160);
  brush.drawImage(marks.softLight(160, 160, '#9fe0ff88').canvas, 0, 0);
  const count = Math.min(HEAP.length, Math.max(1, Math.round(worth)));
  const size = count > 1 ? 66 : 100;
  const one = gem(size, 2).canvas;
  const places = count > 1 ? HEAP.slice(0, count) : [[80, 84]];
  for (const [x, y] of [...places].sort((a, b) => a[1] - b[1]))
    brush.drawImage(one, x - size / 2, y - size / 2);
  return brush;
}
const HEAP: readonly (readonly [x: number, y: number])[] = [
  [56, 112],
  [104, 112],
  [80, 72],
  [32, 116],
  [128, 116],
  [56, 78],
  [104, 78],
  [80, 44],
];

/** Returns a text that is written from top to bottom. */
function verse(text: string): Brush {
  const size = 38;
  const brush = newBrush(size + 20, text.length * (size + 6) + 20);
  [...text].forEach((letter, i) => {
    const sign = words(letter, { ...gold, size, colours: ['#fffdf0', '#ffe9c0'] });
    brush.drawImage(sign.canvas, (brush.canvas.width - sign.canvas.width) / 2, i * (size + 6));
  });
  return brush;
}
