/*
 * Describes the look of the chat window, its message rows and the chat strips. Each skin declares
 * its parts under names, and a layout other than `free` places them by these names, so a string in
 * a layout has to match a key in `parts`. The chat window is put together from the exported pieces
 * for the input row, the message area and the emoticons. The message rows share sets of parts and
 * differ mainly in the order in which their layouts place them. The strips give their parts fixed
 * distances from the edges and get their rows from one common function.
 */
import { Feature } from '#data/features';
import { button, frame, group, image, input, label, list, scroller, tabs, whole } from '#platform/kit/parts';
import { column, fill, free, layers, part, row, skin, space } from '#platform/kit/skin';
import type { FrameName } from '#platform/kit/style';
import { centred, panelBottomView, sheet } from '#ui/widgets/blocks';

/**
 * Wrapping message text. Each skin passes its own `maxW`, because the space left beside the text
 * differs from row to row.
 */
const text = (maxW: number, fontSize = 24) =>
  part('ImgTxtGroup', { maxW, fontSize, wrap: true, ground: 'paper' });
const head = () => part('PlayerHeadIcon', { width: 72, height: 72 });

/** Panel of emoticons. It covers the messages and ends above the input field. */
export const emotions = () =>
  group(
    { left: 0, right: 0, bottom: 0, visible: false },
    { emotionList: list({ itemRenderer: 'EmotionImg', virtual: false }) },
    column({ frame: 'paper', pad: 14, align: 'fill' }, 'emotionList'),
  );
/**
 * These keys are used as strings in `talkingRow` and in `state_system` of the chat window. A key
 * renamed here must be renamed there too.
 */
export const talking = {
  emotionBtn: button('jade', '表情', { width: 112 }),
  inputTxt: input('说点什么吧', { height: 72 }),
  sendBtn: button('gold', '发 送', { width: 130 }),
};
/**
 * Contains only names, so a skin that uses this row must also spread `talking` into its parts. The
 * buttons keep their widths of 112 and 130, and the input field takes the rest.
 */
export const talkingRow = row({ gap: 12 }, 'emotionBtn', fill('inputTxt'), 'sendBtn');

/** Area with the messages. The panel of emoticons can cover it. `lines` is the name of the message list. */
export const talkArea = (lines: string) =>
  layers({ frame: 'field' }, column({ pad: 10, align: 'fill' }, fill(lines)), 'emotionGroup');

/**
 * The order of the tabs matters, since callers address them by position: index 2 is 系统 and index 4
 * is 活动. `emotionGroup` has to be among the parts because `talkArea` places it by name above the
 * scroller. `state_system` takes the emoticon button, the input field and the send button out of
 * the window, while the other two states change nothing.
 */
export const ChatViewSkin = skin({
  width: 690,
  height: 980,
  frame: 'paper',
  parts: {
    panelBottomView,
    tabBar: tabs(
      [
        { channel: 1, label: '世界' },
        { channel: 2, label: '帮会' },
        { channel: 6, label: '系统' },
        { channel: 10, label: '悬赏', funcId: Feature.WANTED_ORDERS },
        { channel: 9, label: '活动' },
        { channel: 4, label: '' },
      ],
      { itemRenderer: 'ChatTabRender', needSelection: false },
    ),
    scroller: scroller(
      { msgList: list({ virtual: false, gap: 16, emptyText: '还没有人说话' }) },
      { canScrollH: false },
    ),
    emotionGroup: emotions(),
    ...talking,
  },
  layout: sheet(
    { pad: 24, foot: 26, gap: 16 },
    fill(column({ align: 'fill' }, 'tabBar', fill(talkArea('scroller')))),
    talkingRow,
  ),
  states: {
    state_normal: {},
    state_activity: {},
    state_system: { without: ['emotionBtn', 'inputTxt', 'sendBtn'] },
  },
});

/**
 * Parts that describe the sender, shared by the rows for other players and for the player's own
 * messages.
 */
const writer = {
  headIcon: head(),
  postTxt: label('gain', '', { fontSize: 20 }),
  nameTxt: label('quiet'),
  vipItem: part('VipItem'),
};

/**
 * Only places `msgTxt` on a frame. The skin that uses it must declare that part and thereby
 * decides its maximum width.
 */
const bubble = (ground: FrameName) => row({ frame: ground, pad: [10, 16] }, 'msgTxt');

/**
 * The trailing `space()` takes up the free width, which keeps the icon and the bubble at the left
 * edge.
 */
export const ChatOthersItemSkin = skin({
  parts: { ...writer, msgTxt: text(440) },
  layout: row(
    { gap: 12, align: 'start' },
    'headIcon',
    column({ gap: 6, align: 'start' }, row({ gap: 8 }, 'postTxt', 'nameTxt', 'vipItem'), bubble('row')),
    space(),
  ),
});

/**
 * Mirror image of the row for other players: `space()` comes first and pushes everything to the
 * right, the name line runs backwards, and the icon is last.
 */
export const ChatMyMsgItemSkin = skin({
  parts: { ...writer, msgTxt: text(440) },
  layout: row(
    { gap: 12, align: 'start' },
    space(),
    column({ gap: 6, align: 'end' }, row({ gap: 8 }, 'vipItem', 'nameTxt', 'postTxt'), bubble('rowChosen')),
    'headIcon',
  ),
});

/**
 * Parts of the rows in a private chat. They have a time instead of a head icon and a title.
 */
const between = {
  nameTxt: label('quiet'),
  vipItem: part('VipItem'),
  timeTxt: label('quiet', '', { fontSize: 18 }),
  msgTxt: text(400),
};

export const ChatPrivateOthersItemSkin = skin({
  parts: between,
  layout: row(
    {},
    column({ gap: 6, align: 'start' }, row({ gap: 10 }, 'nameTxt', 'vipItem', 'timeTxt'), bubble('row')),
    space(),
  ),
});

/**
 * Same parts as the row of the other player, but in reverse order and pushed to the right by the
 * leading `space()`.
 */
export const ChatPrivateMsgItemSkin = skin({
  parts: between,
  layout: row(
    {},
    space(),
    column({ gap: 6, align: 'end' }, row({ gap: 10 }, 'timeTxt', 'vipItem', 'nameTxt'), bubble('rowChosen')),
  ),
});

/**
 * The box of the mark is 72 wide, like a head icon, and the gap is 12 as well. The text therefore
 * starts at 72 + 12 = 84, in line with the bubbles of other players.
 */
export const ChatSystemItemSkin = skin({
  parts: {
    markGround: frame('badge', whole),
    markImg: image('word_system_big', { width: 60, height: 34, fit: 'contain' }),
    msgTxt: text(510, 22),
  },
  layout: row(
    { gap: 12, align: 'start' },
    layers({ width: 72, height: 36 }, 'markGround', row({ justify: 'center' }, 'markImg')),
    'msgTxt',
  ),
});

/**
 * The upper row shows the sender and the message, the lower one the boss, the details and the
 * button to join. `nameGroup` has its own parts and its own row, so grade, level and name of the
 * boss can be handled as one part.
 */
export const ChatWantedsItemSkin = skin({
  frame: 'rowChosen',
  parts: {
    headIcon: head(),
    nameTxt: label('strong', '', { fontSize: 20 }),
    vipItem: part('VipItem'),
    msgTxt: text(440, 22),
    bossImg: image('', { width: 96, height: 96 }),
    infoTxt: label('text', '', { fontSize: 22 }),
    nameGroup: group(
      {},
      { gradeImg: image(''), levelTxt: label('quiet'), bossNameTxt: label('strong', '', { fontSize: 22 }) },
      row({ gap: 8 }, 'gradeImg', 'levelTxt', 'bossNameTxt'),
    ),
    abilityTxt: label('quiet'),
    teamNumTxt: label('quiet'),
    joinBtn: button('gold', '加 入', { width: 130 }),
  },
  layout: column(
    { pad: 14, gap: 10, align: 'fill' },
    row(
      { gap: 12 },
      'headIcon',
      column({ gap: 4, align: 'start' }, row({ gap: 8 }, 'nameTxt', 'vipItem'), 'msgTxt'),
    ),
    row(
      { gap: 12 },
      'bossImg',
      fill(column({ gap: 4, align: 'start' }, 'infoTxt', 'nameGroup', 'abilityTxt', 'teamNumTxt')),
      'joinBtn',
    ),
  ),
});

/**
 * Builds a state that replaces nothing but the text of `markTxt`. All marks thus keep the same
 * frame and size.
 */
const mark = (text: string) => ({ set: { markTxt: { text } } });

/** Row of a message in a chat strip. `room` is the maximum width of the text in pixels. */
const stripLine = (room: number) =>
  skin({
    parts: {
      markGround: frame('pill', whole),
      markTxt: label('small', '', centred),
      msgTxt: text(room, 20),
    },
    layout: row(
      { gap: 8, align: 'start' },
      // Not higher than one line of the text. Otherwise the strip would show its lower edge after a long message.
      layers({ width: 52, height: 24 }, 'markGround', 'markTxt'),
      'msgTxt',
    ),
    states: {
      state_world: mark('世界'),
      state_union: mark('帮会'),
      state_system: mark('系统'),
      state_broadcast: mark('公告'),
      state_cross: mark('悬赏'),
      state_camp: mark('活动'),
    },
  });
/**
 * The strip is 396 wide and its scroller leaves 10 free on both sides, which makes 376. The mark
 * and the gap take 52 + 8 = 60 of the remaining width, so a text of 306 fits into 316.
 */
export const ChatBattleViewItemSkin = stripLine(306);
/**
 * Same sum for the wider strip: 650 - 20 - 60 = 570, which holds a text of 556.
 */
export const ChatPluginItemSkin = stripLine(556);

/**
 * Chat strip with two messages on the main interface. The list ignores touches, so that a tap anywhere opens the chat
 * window.
 */
export const ChatViewInBattleViewSkin = skin({
  // The strip ends where the skill buttons begin.
  width: 396,
  height: 72,
  frame: 'tip',
  parts: {
    paper: frame('row', { left: 3, right: 3, top: 3, bottom: 3, alpha: 0.92 }),
    scroller: scroller(
      { msgList: list({ itemRenderer: 'ChatBattleViewItem', gap: 6 }) },
      { left: 10, right: 10, top: 8, bottom: 6, canScrollH: false },
    ),
  },
  layout: free,
});

/**
 * The offsets depend on the sizes of the bottom row. The input field starts at 132 = 120 + 12,
 * after the fold button, and ends 142 = 130 + 12 before the right edge, beside the send button.
 * The messages end at 84 = 72 + 12, above the input field. The rows use the same renderer as the
 * narrow strip, but name `ChatPluginItemSkin` as a string, so renaming that export means changing
 * the string too.
 */
export const ChatPluginViewSkin = skin({
  width: 650,
  height: 330,
  parts: {
    ground: frame('field', { left: 0, right: 0, top: 0, bottom: 84 }),
    area: group(
      { left: 10, right: 10, top: 0, bottom: 84 },
      {
        scroller: scroller(
          {
            msgList: list({
              itemRenderer: 'ChatBattleViewItem',
              itemRendererSkinName: 'ChatPluginItemSkin',
              gap: 6,
            }),
          },
          { left: 0, right: 0, top: 0, bottom: 0, canScrollH: false },
        ),
      },
      free,
    ),
    foldBtn: part('ToggleButton', { style: 'jade', width: 120, left: 0, bottom: 0 }),
    inputTxt: input('说点什么吧', { height: 72, left: 132, right: 142, bottom: 0 }),
    sendBtn: button('gold', '发 送', { width: 130, right: 0, bottom: 0 }),
    channelGroup: group(
      { left: 0, bottom: 78, width: 140, visible: false },
      {
        channelList: list({
          itemRenderer: 'ChatChannelItem',
          gap: 6,
          collection: [
            { type: 1, label: '世界' },
            { type: 2, label: '帮会' },
            { type: 9, label: '悬赏' },
          ],
        }),
      },
      column({ frame: 'paper', pad: 10, align: 'fill' }, 'channelList'),
    ),
  },
  layout: free,
});

/**
 * Cell of the emoticon list. The picture of 72 is centred in a cell of 84, which leaves 6 on each
 * side.
 */
export const EmotionImgSkin = skin({
  width: 84,
  height: 84,
  parts: { c_img: image('', { width: 72, height: 72 }) },
  layout: row({ justify: 'center' }, 'c_img'),
});
