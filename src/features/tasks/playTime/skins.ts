/*
 * Declares three dialogs as data: a skin lists its parts under names, and its layout and states
 * refer to them by these names. The window classes take the types of their parts from here and
 * hold the name of the exported skin as a string, so a renamed part or skin must be renamed there
 * as well. `timeTxt` and `statusTxt` start empty, because the window fills them while it is open.
 */
import { button, input, label, list } from '#platform/kit/parts';
import { column, row, skin } from '#platform/kit/skin';
import { panelBottomView, sheet } from '#ui/widgets/blocks';

const dialog = { width: 600, frame: 'paper' } as const;
const buttonSize = { width: 200 } as const;
const wrapped = { wrap: true, fillsWidth: true, align: 'center' } as const;
/**
 * The type of `content` comes from the second parameter of `row`, so names of parts and nested
 * boxes can be mixed.
 */
const layout = (...content: Parameters<typeof row>[1][]) => sheet({ gap: 24 }, ...content);

/** Window with the playing time. State 2 only shows the request to verify the identity. */
export const FcmPromptViewSkin = skin({
  ...dialog,
  parts: {
    panelBottomView,
    hintTxt: label('strong', '完成实名认证，畅游江湖', wrapped),
    timeTxt: label('strong', '', wrapped),
    statusTxt: label('text', '', wrapped),
    laterBtn: button('jade', '稍 后', buttonSize),
    verifyBtn: button('gold', '去认证', buttonSize),
  },
  layout: layout(
    column({ frame: 'field', pad: [26, 20], gap: 18, align: 'fill' }, 'hintTxt', 'timeTxt', 'statusTxt'),
    row({ justify: 'center', gap: 40 }, 'laterBtn', 'verifyBtn'),
  ),
  states: { 1: { without: ['hintTxt'] }, 2: { without: ['timeTxt', 'statusTxt'] } },
});

export const FcmRewardViewSkin = skin({
  ...dialog,
  parts: {
    panelBottomView,
    hintTxt: label('text', '完成实名认证，即可领取', wrapped),
    itemList: list(),
    verifyBtn: button('gold', '去认证', { width: 240 }),
  },
  layout: layout('hintTxt', row({ justify: 'center' }, 'itemList'), row({ justify: 'center' }, 'verifyBtn')),
});

export const FcmVerificationViewSkin = skin({
  ...dialog,
  parts: {
    panelBottomView,
    hintTxt: label('text', '身份信息只用于实名认证', wrapped),
    nameInput: input('真实姓名'),
    identityInput: input('身份证号'),
    submitBtn: button('gold', '提 交', { width: 240 }),
  },
  layout: layout('hintTxt', 'nameInput', 'identityInput', row({ justify: 'center' }, 'submitBtn')),
});
