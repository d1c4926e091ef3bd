/*
 * Describes the parts and layouts of the friends window, its pages, their rows and the friend
 * chat. The names of the parts are the contract with the views, which read them as properties and
 * take their types from these skins. The names are also used as strings in the layouts, so a
 * renamed part has to be changed in both places. `page`, `counted` and `players` build what the
 * pages have in common, while `fellow` and `fellowRow` do so for the rows. Lists name the class of
 * their rows as a string, under which that class is registered.
 */
import { button, frame, group, image, label, list, scroller, whole } from '#platform/kit/parts';
import { column, fill, type LayoutSpec, layers, row, skin, space } from '#platform/kit/skin';
import { fellow, fellowRow } from '#player/profiles/blocks';
import { tabWindowSkin } from '#ui/tabWindowSkin';
import { panelBottomView, sheet } from '#ui/widgets/blocks';
import { emotions, talkArea, talking, talkingRow } from '../chat/skins';

// Friends window and its pages

const window = tabWindowSkin(
  { label: '关注', type: 11_402 },
  { label: '粉丝', type: 11_403 },
  { label: '黑名单' },
  { label: '推荐' },
);

/**
 * Keeps the parts and the layout of the tab window and adds the shop button as a second layer in
 * the lower right corner. It therefore stays in place on all tabs, and the pages leave space for
 * it in their last row.
 */
export const FriendViewSkin = skin({
  ...window,
  parts: { ...window.parts, shopBtn: button('jade', '友情商店', { width: 200, right: 24, bottom: 24 }) },
  layout: layers({}, fill(window.layout), column({ pad: 18, justify: 'end', align: 'end' }, 'shopBtn')),
});

/**
 * Layout of a page: the list, and the controls `names` below it. The shop button of the window is beside these
 * controls.
 */
const page = (...buttons: readonly string[]): LayoutSpec =>
  column(
    { gap: 14, align: 'fill' },
    row(
      { gap: 10, pad: [0, 6] },
      'numTitle',
      'numTxt',
      space(),
      ...(buttons.includes('timesTxt') ? ['timesTitle', 'timesTxt'] : []),
    ),
    fill(layers({ frame: 'field' }, column({ pad: 10, align: 'fill' }, fill('scroller')))),
    row({ gap: 14 }, ...buttons.filter(name => name !== 'timesTxt'), space(72)),
  );
/**
 * The name `numTxt` is fixed, because `FriendPage` writes the number there on every page.
 */
const counted = (title: string) => ({ numTitle: label('text', title), numTxt: label('strong') });
/**
 * The list must be called `list`, since `FriendPage` sets its collection under this name.
 * `emptyText` is for a list without players.
 */
const players = (itemRenderer: Renderer, emptyText: string) =>
  scroller({ list: list({ itemRenderer, gap: 8, emptyText }) });
/**
 * Limits the names to these four, so that a misspelt one is a type error and not a list without
 * rows.
 */
type Renderer =
  'FriendFollowItemView' | 'FriendFollowerItemView' | 'FriendBlockItemView' | 'FriendRecommendItemView';

/**
 * `page` moves `timesTxt` and its title to the top row and puts the three buttons in the bottom
 * row. The view shows either the first two buttons or `quitBtn`, never all three.
 */
export const FriendFollowStackViewSkin = skin({
  parts: {
    ...counted('关注人数'),
    timesTitle: label('text', '今日赠礼'),
    timesTxt: label('strong'),
    scroller: players('FriendFollowItemView', '还没有关注任何人，去推荐里看看吧'),
    oneKeySendBtn: button('gold', '一键赠送', { width: 190 }),
    cancelBtn: button('dark', '取消关注', { width: 190 }),
    quitBtn: button('dark', '完 成', { width: 190 }),
  },
  layout: page('timesTxt', 'oneKeySendBtn', 'cancelBtn', 'quitBtn'),
});

/**
 * The top row has the number of followers on the left and the gifts of today on the right. Below
 * the list is the one button that accepts all gifts.
 */
export const FriendFansStackViewSkin = skin({
  parts: {
    ...counted('粉丝人数'),
    timesTitle: label('text', '今日收礼'),
    timesTxt: label('strong'),
    scroller: players('FriendFollowerItemView', '还没有人关注你'),
    oneKeyReceiveBtn: button('gold', '一键领取', { width: 190 }),
  },
  layout: page('timesTxt', 'oneKeyReceiveBtn'),
});

/**
 * Without names, `page` leaves out the part about gifts, and the bottom row contains nothing but
 * space.
 */
export const FriendBlackListStackViewSkin = skin({
  parts: { ...counted('黑名单人数'), scroller: players('FriendBlockItemView', '黑名单是空的') },
  layout: page(),
});

/**
 * Has the same title as the page of followed players, because the view shows their number here
 * too.
 */
export const FriendRecommendListStackViewSkin = skin({
  parts: { ...counted('关注人数'), scroller: players('FriendRecommendItemView', '暂时没有可推荐的侠客') },
  layout: page(),
});

// Rows

const ROW = 108;
/**
 * One width for all row buttons, so the row keeps its shape when one button takes the place of
 * another.
 */
const buttonSize = { width: 130 } as const;

/**
 * `sendBtn`, `markImg` and `deleteBtn` stand for different states of the same row, and the view
 * shows at most one of them. Despite its name, `markImg` is a label with text.
 */
export const FriendFollowItemSkin = skin({
  height: ROW,
  parts: {
    ...fellow,
    followMarkImg: label('gain', '互关', { fontSize: 20 }),
    markImg: label('quiet', '已赠送'),
    sendBtn: button('gold', '赠 送', buttonSize),
    deleteBtn: button('dark', '取 关', buttonSize),
  },
  layout: fellowRow('followMarkImg', 'markImg', 'sendBtn', 'deleteBtn'),
});

/**
 * The two inner groups can be hidden separately. A friend with a waiting gift has only
 * `giftGroup`, and a follower without a gift who isn't followed back has only `followGroup`.
 */
export const FriendFansItemSkin = skin({
  height: ROW,
  parts: {
    ...fellow,
    followMarkImg: label('gain', '互关', { fontSize: 20 }),
    buttonGroup: group(
      {},
      {
        followGroup: group({}, { followBtn: button('jade', '回 关', buttonSize) }, row({}, 'followBtn')),
        giftGroup: group(
          {},
          { receiveBtn: button('gold', '收 礼', buttonSize), markImg: label('quiet', '已领取') },
          row({}, 'receiveBtn', 'markImg'),
        ),
      },
      row({ gap: 10 }, 'followGroup', 'giftGroup'),
    ),
  },
  layout: fellowRow('followMarkImg', 'buttonGroup'),
});

/**
 * Serves two kinds of rows: blocked players use `cancelBtn`, and recommended players use
 * `followBtn`. Both buttons are in the layout, so the view has to hide the one it doesn't need.
 */
export const FriendListItemSkin = skin({
  height: ROW,
  parts: {
    ...fellow,
    cancelBtn: button('dark', '移 除', buttonSize),
    followBtn: button('jade', '关 注', buttonSize),
  },
  layout: fellowRow('cancelBtn', 'followBtn'),
});

// Friend chat

export const FriendPrivateMsgViewSkin = skin({
  width: 710,
  height: 980,
  frame: 'paper',
  parts: {
    panelBottomView,
    partnerScroller: scroller(
      { partnerList: list({ itemRenderer: 'ChatPriviteIcon', gap: 8, needSelection: true }) },
      { width: 150, fillsWidth: false, canScrollH: false },
    ),
    titleGroup: group({}, { titleTxt: label('quiet') }, row({}, 'titleTxt')),
    scroller: scroller(
      { msgList: list({ virtual: false, gap: 14, emptyText: '打个招呼吧' }) },
      { canScrollH: false },
    ),
    emotionGroup: emotions(),
    ...talking,
  },
  layout: sheet(
    { pad: 22, foot: 24, gap: 16 },
    fill(
      row(
        { gap: 12, align: 'fill' },
        'partnerScroller',
        fill(
          column({ gap: 10, align: 'fill' }, row({ height: 30 }, 'titleGroup'), fill(talkArea('scroller'))),
        ),
      ),
    ),
    talkingRow,
  ),
});

/**
 * The layers lie on each other in the order given: the ground, then the portrait with its rim, and
 * the sex icon in the lower right corner of the portrait. When the row is selected, only the frame
 * of `ground` changes. The chat window reads the height of a row when it scrolls to the selected
 * friend, so rows of different heights would make it miss the place.
 */
export const LordHeadIconNameSkin = skin({
  height: 138,
  parts: {
    ground: frame('row', whole),
    headIcon: image('', { width: 84, height: 84 }),
    rim: frame('portrait', { width: 84, height: 84 }),
    sexIcon: image('', { width: 26, height: 26 }),
    nameTxt: label('text', '', { fontSize: 20 }),
  },
  layout: layers(
    {},
    'ground',
    column(
      { pad: 10, gap: 6 },
      layers(
        { width: 84, height: 84 },
        'headIcon',
        'rim',
        column({ align: 'end', justify: 'end' }, 'sexIcon'),
      ),
      'nameTxt',
    ),
  ),
  states: { up: {}, upAndSelected: { set: { ground: { frame: 'rowChosen' } } } },
});
