/*
 * Describes the look of alerts and dialogs: a title plaque, a scrolling message and one or two
 * buttons on paper. The window classes reach the parts by the names given here. `PromptWindow`
 * fills `titleDisplay` and `txtMsg` in both skins, so these names must stay the same in both.
 */
import { button, check, group, label, PLAQUE_TOP, plaque, scroller, whole } from '#platform/kit/parts';
import { column, fill, free, layers, skin } from '#platform/kit/skin';

/** The message is centred vertically. If it is too long, the player can scroll it. */
const msgScroller = scroller(
  {
    msgGroup: group(
      {},
      {
        txtMsg: label('text', '确定要退出游戏', {
          align: 'center',
          wrap: true,
          lineSpacing: 10,
          fillsWidth: true,
        }),
      },
      column({ pad: [16, 28], justify: 'center' }, 'txtMsg'),
    ),
  },
  whole,
);

const titleDisplay = label('title');
const closeBtn = button('close', '', { width: 72, right: -20, top: -20 });

/**
 * The window's height is fixed, so `fill` gives the message field the height that the title, the
 * button and the gaps leave.
 */
export const AlertSkin = skin({
  width: 614,
  height: 481,
  frame: 'paper',
  parts: { titleDisplay, msgScroller, sureBtn: button('gold', '确 定', { width: 260 }), closeBtn },
  layout: column(
    { pad: [PLAQUE_TOP, 32, 32, 32], gap: 22 },
    plaque('titleDisplay'),
    fill(layers({ frame: 'field' }, 'msgScroller')),
    'sureBtn',
  ),
});

/**
 * The height follows from the parts, so it changes with the state that `Dialog` chooses. State 3
 * swaps the buttons and sets the old `left` or `right` to undefined, because a button with both
 * would be tied to both edges.
 */
export const DialogSkin = skin({
  width: 614,
  frame: 'paper',
  parts: {
    titleDisplay,
    msgScroller,
    // The group isn't as high as its check box. The check box extends into the gaps above and below the group.
    checkGroup: group(
      { height: 17 },
      { selectedCheckBox: check('本次登录不再提示', { horizontalCenter: 0, verticalCenter: 0 }) },
      free,
    ),
    buttonGroup: group(
      { fillsWidth: true },
      {
        cancelBtn: button('jade', '取 消', { width: 261, left: 0 }),
        sureBtn: button('gold', '确 定', { width: 261, right: 0 }),
      },
      free,
    ),
    closeBtn,
  },
  layout: column(
    { pad: [PLAQUE_TOP, 32, 32, 32], gap: 22 },
    plaque('titleDisplay'),
    layers({ frame: 'field', height: 213 }, 'msgScroller'),
    'checkGroup',
    'buttonGroup',
  ),
  states: {
    1: { without: ['checkGroup'] },
    2: {},
    3: {
      without: ['checkGroup'],
      set: {
        sureBtn: { label: '使用', left: 0, right: undefined },
        cancelBtn: { label: '再等等', left: undefined, right: 0 },
      },
    },
  },
});
