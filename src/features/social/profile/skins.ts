/*
 * Describes the look of two windows, one about a player and one with the settings, as data that
 * the skin functions turn into parts and a layout. A skin lists its parts by name, and its layout
 * places them by the same names as strings, so renaming a part means changing both places. Small
 * helpers build the parts and rows that recur. Other code finds some skins through their names,
 * such as 'VipBtnSkin' and 'SettingChoiceSkin'. The states of the player window decide which parts
 * stay for the player's own page and for the page of someone else.
 */
import { Feature } from '#data/features';
import {
  button,
  check,
  frame,
  group,
  image,
  inside,
  label,
  list,
  tabs,
  untouched,
  whole,
} from '#platform/kit/parts';
import { column, fill, free, layers, type PartSpec, part, row, skin, space } from '#platform/kit/skin';
import type { FrameName } from '#platform/kit/style';
import { dialog, digits, panelBottomView, sheet } from '#ui/widgets/blocks';

const inner = { gap: 18 } as const;

// Player information window

/** Width in pixels of the visible part of the background picture. */
const WIDTH = 606;
/** Height in pixels of the visible part of the background picture. */
const HEIGHT = 424;
/** Height in pixels of the part that is cut off at the top of the background picture. */
const HIDDEN = 424;

/** Returns the positions of the equipment slots, on the left and on the right of the figure. */
export const slotPlaces = (count: number) => {
  // With an odd count the left column gets the extra slot: 7 slots give 4 on the left and 3 on the
  // right.
  const left = Math.ceil(count / 2);
  // For 8 slots there are 4 rows, so the distance is floor(408 / 4) = 102 and the rows start at y
  // = 18, 120, 222 and 324. A count of 0 makes this Infinity, which does no harm because the
  // result is then an empty array.
  const distance = Math.floor((HEIGHT - 16) / left);
  // An index of `left` or more belongs to the right column. The remainder starts again at 0 there,
  // so with 8 slots, slot 4 lies beside slot 0, at x = 498 instead of 18.
  return Array.from({ length: count }, (_, index) => ({
    x: index < left ? 18 : WIDTH - 108,
    y: 18 + distance * (index % left),
  }));
};

/**
 * The order is the order of the tabs. The window can show fewer of them: for another player whose
 * soldier is unknown, the tests expect a single tab.
 */
export const TABS = [
  { label: '装备', tFuncId: 10010 },
  { label: '佣兵', tFuncId: Feature.SOLDIERS },
  { label: '战灵', tFuncId: Feature.WAR_SPIRITS },
  { label: '器灵', tFuncId: Feature.SPIRITS },
] as const;

/**
 * All buttons made here grow with the same weight, so the ones in a row share its width. An empty
 * text means that the label has to be set at run time, as for `followBtn`, whose label depends on
 * whether the player is followed.
 */
const growingButton = (look: FrameName, text: string) => button(look, text, { grow: 1 });
const rim = frame('portrait', whole);
const companion = image('', inside);
/**
 * Builds the three part names from one prefix: 'pet' gives 'petRim', 'petIcon' and 'petTxt'. A new
 * companion therefore needs three parts with exactly these endings.
 */
const follower = (kind: string) =>
  column({ gap: 2 }, layers({ width: 72, height: 72 }, `${kind}Rim`, `${kind}Icon`), `${kind}Txt`);
const rank = (icon: string) => part('Button', { skinName: 'VipBtnSkin', icon });

export const VipBtnSkin = skin({
  height: 72,
  frame: 'dark',
  parts: { iconDisplay: image(), labelDisplay: digits() },
  layout: row({ pad: [0, 18], gap: 4 }, 'iconDisplay', 'labelDisplay'),
});

/**
 * The background picture is 750 pixels wide and is moved by (606 - 750) / 2 = -72, which centres
 * it in the page, and by -424 to hide its top. The clip rectangle is in the picture's own
 * coordinates, so it begins at 72 + 4 = 76 and 424 + 4 = 428. The 4 pixels on each side leave
 * space for the rim. A button for only one kind of page must be named in `without` of the other
 * state, or it appears on both.
 */
export const PlayerInfoWindowViewSkin = skin({
  width: WIDTH + 64,
  frame: 'paper',
  parts: {
    panelBottomView,
    headIcon: part('PlayerHeadIcon', { width: 124, height: 124 }),
    nameTxt: label('strong', '', { fontSize: 32 }),
    copyNameBtn: button('dark', '复制名字'),
    levelTitle: label('quiet', '等级', { fontSize: 22 }),
    levelTxt: label('strong'),
    partyTitle: label('quiet', '帮会', { fontSize: 22 }),
    partyTxt: label('strong'),
    vipBtn: rank('word_vip'),
    svipBtn: rank('word_svip'),
    monthCardBtn: button('dark', '月卡'),
    petRim: rim,
    petIcon: companion,
    petTxt: label('quiet', '灵宠'),
    periRim: rim,
    periIcon: companion,
    periTxt: label('quiet', '仙侣'),
    stoicRim: rim,
    stoicIcon: companion,
    stoicTxt: label('quiet', '灵甲'),
    mateGroup: group(
      {},
      {
        mateTitle: label('quiet', '伴侣', { fontSize: 22 }),
        mateIcon: part('PlayerHeadIcon', { width: 48, height: 48 }),
        mateNameTxt: label('strong'),
      },
      row({ gap: 12 }, 'mateTitle', 'mateIcon', 'mateNameTxt'),
    ),
    tabBar: tabs(TABS, { itemRenderer: 'TabBarItem1' }),
    pageGroup: group(
      { width: WIDTH, height: HEIGHT },
      {
        bg: image('', {
          left: (WIDTH - 750) / 2,
          top: -HIDDEN,
          clipRect: {
            x: (750 - WIDTH) / 2 + 4,
            y: HIDDEN + 4,
            width: WIDTH - 8,
            height: HEIGHT - 8,
          },
        }),
        rim: frame('portrait', whole),
        effect: group({ horizontalCenter: 0, top: 366, width: 0, height: 0, ...untouched }),
        powerNumView: part('PowerNumView', { horizontalCenter: 62, top: 18, ...untouched }),
        equipList: list({ touchEnabled: false, virtual: false, ...whole }),
        infoGroup: group(
          { left: 14, bottom: 14, width: 230, touchEnabled: false },
          {
            infoIcon: {
              type: 'ComBattleHeadItem',
              props: { skinName: 'TipsBattleHeadItemSkin' },
            } as PartSpec<any>,
            qualityView: part('QualityView'),
            infoNameTxt: label('bright'),
            infoLevelTxt: label('label'),
            infoPowerTxt: label('number'),
            starList: list({ itemRenderer: 'StarItemBase', virtual: false, fillsWidth: false }),
            infoDescTxt: label('small', '', { wrap: true, fillsWidth: true }),
          },
          column(
            { frame: 'tip', pad: 14, gap: 6 },
            'infoIcon',
            row({ gap: 6 }, 'qualityView', 'infoNameTxt'),
            row({ gap: 14 }, 'infoLevelTxt', 'infoPowerTxt'),
            'starList',
            'infoDescTxt',
          ),
        ),
      },
      free,
    ),
    incomeGroup: group(
      { fillsWidth: true },
      {
        expTitle: label('quiet', '挂机经验'),
        expTxt: label('strong'),
        expRateTxt: label('gain', '', { fontSize: 20 }),
        moneyTitle: label('quiet', '挂机金币'),
        moneyTxt: label('strong'),
        moneyRateTxt: label('gain', '', { fontSize: 20 }),
      },
      row(
        { frame: 'field', pad: 8 },
        fill(column({ gap: 2 }, 'expTitle', 'expTxt', 'expRateTxt')),
        fill(column({ gap: 2 }, 'moneyTitle', 'moneyTxt', 'moneyRateTxt')),
      ),
    ),
    changeNameBtn: growingButton('dark', '改名'),
    changeSexBtn: growingButton('dark', '改性别'),
    changeIconBtn: growingButton('dark', '换头像'),
    gmBtn: growingButton('jade', '客 服'),
    refreshBtn: growingButton('jade', '重新登录'),
    settingBtn: growingButton('gold', '设 置'),
    blackListBtn: growingButton('dark', ''),
    apprenticeBtn: growingButton('dark', '收徒'),
    followBtn: growingButton('jade', ''),
    privateMsgBtn: growingButton('gold', '私 聊'),
  },
  layout: sheet(
    { ...inner, gap: 10 },
    row(
      { gap: 22 },
      'headIcon',
      column(
        { gap: 8, align: 'start' },
        'nameTxt',
        row({ gap: 10 }, 'levelTitle', 'levelTxt', space(8), 'partyTitle', 'partyTxt'),
        'mateGroup',
      ),
      space(),
      'copyNameBtn',
    ),
    row(
      { gap: 12 },
      follower('pet'),
      follower('peri'),
      follower('stoic'),
      space(),
      'vipBtn',
      'svipBtn',
      'monthCardBtn',
    ),
    column({ align: 'fill' }, 'tabBar', 'pageGroup'),
    'incomeGroup',
    row({ gap: 16 }, 'changeNameBtn', 'changeSexBtn', 'changeIconBtn', 'blackListBtn', 'apprenticeBtn'),
    row({ gap: 16 }, 'gmBtn', 'refreshBtn', 'settingBtn', 'followBtn', 'privateMsgBtn'),
  ),
  states: {
    self_state: { without: ['blackListBtn', 'apprenticeBtn', 'followBtn', 'privateMsgBtn'] },
    others_state: {
      without: [
        'incomeGroup',
        'changeNameBtn',
        'changeSexBtn',
        'changeIconBtn',
        'gmBtn',
        'refreshBtn',
        'settingBtn',
      ],
    },
  },
});

// Settings window

/** A setting with a box. The player can tap the whole row. */
export const SettingChoiceSkin = skin({
  height: 76,
  parts: {
    ground: frame('row', whole),
    box: frame('box', { left: 20, verticalCenter: 0, width: 40, height: 40 }),
    labelDisplay: label('strong', '', { left: 76, verticalCenter: 0, fontSize: 26 }),
  },
  layout: free,
  states: { upAndSelected: { set: { ground: { frame: 'rowChosen' }, box: { frame: 'boxChosen' } } } },
});

/**
 * Shared by the check box and the radio buttons, so that both kinds of setting look the same and
 * use the whole width.
 */
const choice = { skinName: 'SettingChoiceSkin', fillsWidth: true } as const;
/**
 * The common group lets only one level be selected at a time. The value is a string here, while
 * the server's answer contains the level as a number.
 */
const level = (value: string, text: string) =>
  part('RadioButton', { ...choice, group: 'performance', value, label: text });
/**
 * The text lies over the control of its row. It is disabled so that a tap on it still counts for
 * the control, which the tests check with `hint2`.
 */
const hint = (text: string) => label('quiet', text, { right: 22, verticalCenter: 0, enabled: false });
/**
 * The height equals that of SettingChoiceSkin. Change both together, or the ground of the row no
 * longer fits.
 */
const line = (control: string, words: string) => layers({ height: 76 }, fill(control), words);

/**
 * A tick at `soundCheckBox` means that the sound is off, so the selected state is sent as `isMute`
 * without being inverted.
 */
export const PlayerSystemSetWindowSkin = skin({
  ...dialog,
  parts: {
    panelBottomView,
    soundTitle: label('heading', '声音'),
    soundCheckBox: check('静音', choice),
    soundHint: hint('关闭音乐和音效'),
    performanceTitle: label('heading', '画面特效'),
    performance1: level('1', '流畅'),
    hint1: hint('特效最少，省电'),
    performance2: level('2', '均衡'),
    hint2: hint('省去部分特效'),
    performance3: level('3', '华丽'),
    hint3: hint('显示全部特效'),
  },
  layout: sheet(
    { ...inner, gap: 12 },
    'soundTitle',
    line('soundCheckBox', 'soundHint'),
    space(4),
    'performanceTitle',
    line('performance1', 'hint1'),
    line('performance2', 'hint2'),
    line('performance3', 'hint3'),
  ),
});
