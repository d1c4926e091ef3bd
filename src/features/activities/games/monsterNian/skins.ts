/*
 * Describes the layouts for this activity: a row of the damage ranking, the main window, a row and
 * a page of the points ranking, and the panel in the boss room. Each skin first lists named parts
 * and then arranges them by those names in `layout`. The view classes reach the parts under the
 * same names, through `PartsOf` or declared fields, and some skins name the class of a row as a
 * string. A renamed part or class therefore has to change in the skin and in its view.
 */
import {
  bar,
  button,
  frame,
  group,
  image,
  label,
  list,
  scroller,
  untouched,
  whole,
} from '#platform/kit/parts';
import { column, fill, free, layers, part, row, skin, space } from '#platform/kit/skin';
import { centred, header, rewards } from '#ui/widgets/blocks';

/**
 * Side of the unscaled medal in pixels. `medal` uses it to find the margins, so it has to agree
 * with the size of `RankMedalSkin`.
 */
const MEDAL = 60;
/** A medal in the middle of a square area. `size` is the width of this area in pixels. */
const medal = (size: number, scale = 1) =>
  part('View', {
    skinName: 'RankMedalSkin',
    scaleX: scale,
    scaleY: scale,
    left: (size - scale * MEDAL) / 2,
    top: (size - scale * MEDAL) / 2,
  });
const over = label('label', '', { fontSize: 20 });

/**
 * A medal at scale 0.6 is 36 pixels wide, which leaves (40 − 36) / 2 = 2 pixels at the left and
 * top. The number lies over the medal in the same square, and `space` pushes the damage to the
 * right end.
 */
export const MonsterNianStartItemSkin = skin({
  height: 40,
  parts: {
    rankImg: medal(40, 0.6),
    rankTxt: label('label', '', { ...centred, fontSize: 20 }),
    nameTxt: over,
    damageNumTxt: over,
  },
  layout: row(
    { gap: 6 },
    layers({ width: 40, height: 40 }, 'rankImg', 'rankTxt'),
    'nameTxt',
    space(),
    'damageNumTxt',
  ),
});

const STAGE = 620;

/**
 * In the stage, `bgImg` spans from −24 to 726 across and from −220 to 680 down, beyond the 620
 * pixels of `STAGE`, so `pictureGrp` has to clip it. `monsterPic` has no size and serves as the
 * point at which the boss is drawn. `reserveBtn` and `challengeBtn` lie in the same place, which
 * works because the view shows just one of them at a time.
 */
export const MonsterNianViewSkin = skin({
  width: 730,
  height: 974,
  frame: 'paper',
  parts: {
    panelBottomView: header,
    stageGrp: group(
      { height: STAGE, fillsWidth: true },
      {
        pictureGrp: group(
          { ...whole, clipContent: true, ...untouched },
          {
            bgImg: image('', { left: -24, top: -220, width: 750, height: 900 }),
            monsterPic: group({ left: 300, top: 540, width: 0, height: 0 }),
            rim: frame('portrait', whole),
          },
          free,
        ),
        markImg: image('', { left: 210, top: 250, width: 200, height: 80, fit: 'contain', ...untouched }),
        lvTitle: label('label', '难度', { left: 24, top: 22, fontSize: 20, ...untouched }),
        lvTxt: label('number', '', { left: 70, top: 20, ...untouched }),
        rankGrp: group(
          { right: 14, top: 14, width: 268 },
          {
            rankTitle: label('label', '伤害榜', { fontSize: 22 }),
            damageRankList: list({ itemRenderer: 'MonsterNianDamageRankItem', virtual: false, ...untouched }),
            line: frame('scrollBar', { height: 2, fillsWidth: true }),
            ownTitle: label('small', '我'),
            myRank: part('MonsterNianDamageRankItem', untouched),
          },
          column(
            { frame: 'tip', pad: 12, gap: 6, align: 'fill' },
            row({ justify: 'center' }, 'rankTitle'),
            'damageRankList',
            'line',
            row({ gap: 4 }, 'ownTitle', fill('myRank')),
          ),
        ),
        timeGrp: group(
          { left: 20, bottom: 66, ...untouched },
          {
            remainTime: label('label'),
            refreshtimeTxt: label('label'),
          },
          column({ gap: 4, align: 'start' }, 'remainTime', 'refreshtimeTxt'),
        ),
        hpBar: bar('barRed', { left: 20, right: 20, bottom: 18, fillsWidth: false }),
      },
      free,
    ),
    titleTxt: label('heading', '', { fontSize: 26 }),
    rewardList: rewards(6, { width: 440 }),
    buttonGrp: group(
      { width: 214, height: 84 },
      {
        reserveBtn: button('gold', '预 约', { left: 0, right: 0, top: 6 }),
        challengeBtn: button('gold', '挑 战', { left: 0, right: 0, top: 6 }),
        prompt: frame('redPoint', { right: 0, top: 0, width: 22, height: 22, ...untouched }),
      },
      free,
    ),
    lookBtn: button('jade', '讨伐奖励', { width: 190 }),
    rankBtn: button('jade', '积分排名', { width: 190 }),
    helpBtn: button('jade', '规则', { width: 130 }),
  },
  layout: column(
    {},
    'panelBottomView',
    fill(
      column(
        { pad: 16, gap: 12, align: 'fill' },
        'stageGrp',
        row(
          { frame: 'field', pad: [10, 14], gap: 12 },
          fill(column({ align: 'start', gap: 6 }, 'titleTxt', 'rewardList')),
          'buttonGrp',
        ),
        row({ gap: 16, justify: 'center' }, 'lookBtn', 'rankBtn', 'helpBtn'),
      ),
    ),
  ),
});

/**
 * `medal(72)` isn't scaled, so its margins are (72 − 60) / 2 = 6 pixels.
 */
export const MonsterNianRankItemSkin = skin({
  height: 112,
  frame: 'row',
  parts: {
    rankImg: medal(72),
    rankNumTxt: label('strong', '', { ...centred, fontSize: 20 }),
    playerIcon: part('PlayerHeadIcon', { width: 76, height: 76 }),
    labelDisplay: label('text', '', { fontSize: 22, lineSpacing: 6 }),
    itemList: rewards(3, { width: 240 }),
  },
  layout: row(
    { pad: [0, 14], gap: 14 },
    layers({ width: 72, height: 72 }, 'rankImg', 'rankNumTxt'),
    'playerIcon',
    fill(column({ align: 'start' }, 'labelDisplay')),
    'itemList',
  ),
});

/**
 * In the inner column only the scroller is wrapped in `fill`, so it takes the height that
 * `ruelTxt` and the bottom row leave free.
 */
export const MonsterNianRankStackViewSkin = skin({
  width: 730,
  height: 974,
  frame: 'paper',
  parts: {
    panelBottomView: header,
    ruelTxt: label('quiet', '', { wrap: true, fillsWidth: true, lineSpacing: 6 }),
    rankScroller: scroller({
      rankList: list({ itemRenderer: 'MonsterNianRankItemView', gap: 8, emptyText: '暂无排名' }),
    }),
    myRankTxt: label('strong'),
    myScoreTxt: label('strong'),
    getBtn: button('gold', '获取积分', { width: 210 }),
  },
  layout: column(
    {},
    'panelBottomView',
    fill(
      column(
        { pad: 16, gap: 12, align: 'fill' },
        'ruelTxt',
        fill('rankScroller'),
        row({ frame: 'field', pad: [8, 14], gap: 30 }, 'myRankTxt', 'myScoreTxt', space(), 'getBtn'),
      ),
    ),
  ),
});

const PRICE = { frame: 'pill', pad: [2, 14], height: 44 } as const;

/**
 * `inspireTxt` shares a row with the price of the buff and starts hidden and outside the layout.
 * `MonsterNianRoomView` shows the one or the other, depending on whether another purchase is
 * possible.
 */
export const MonsterRoomViewSkin = skin({
  parts: {
    descTxt: label('label', '', { fontSize: 20 }),
    setOffBtn: button('gold', '放爆竹', { width: 146 }),
    setOffCostView: part('CostView', { skinName: 'CostLineBrightSkin', isTipColor: true }),
    inspireBtn: button('jade', '鼓 舞', { width: 146 }),
    inspireCostView: part('CostView', { skinName: 'CostLineBrightSkin' }),
    inspireTxt: label('bright', '已达上限', { fontSize: 20, visible: false, inLayout: false }),
  },
  layout: column(
    { gap: 4 },
    row({ frame: 'pill', pad: [4, 18] }, 'descTxt'),
    row(
      { gap: 10 },
      column({ gap: 2 }, 'setOffBtn', row(PRICE, 'setOffCostView')),
      column({ gap: 2 }, 'inspireBtn', row(PRICE, 'inspireCostView', 'inspireTxt')),
    ),
  ),
});
