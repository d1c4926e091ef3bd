/*
 * Declares how the mail list, a row in it and the window for a single mail look. Each skin names
 * its parts and then places them in the layout by the same names, so a renamed part must change in
 * both places. The list refers to its rows and a row to its parcel icon by strings.
 */
import { button, frame, group, image, label, list, scroller, untouched, whole } from '#platform/kit/parts';
import { column, fill, free, layers, part, row, skin, space } from '#platform/kit/skin';
import { dialog, panelBottomView, sheet } from '#ui/widgets/blocks';

/**
 * `emptyTxt` is a layer over the scroller, so it takes no room from the list. The skin has no
 * states, so the code that uses it must hide the text when there are mails.
 */
export const MailViewSkin = skin({
  width: 690,
  height: 960,
  frame: 'paper',
  parts: {
    panelBottomView,
    scroller: scroller({ mailList: list({ itemRenderer: 'MailItem', gap: 8 }) }),
    emptyTxt: label('quiet', '暂无邮件', { fontSize: 24, ...untouched }),
    delAllBtn: button('jade', '删除已读', { grow: 1 }),
    getAllBtn: button('gold', '一键领取', { grow: 1 }),
  },
  layout: sheet(
    { pad: 24, foot: 26, gap: 18 },
    fill(
      layers(
        { frame: 'field' },
        column({ pad: 10, align: 'fill' }, fill('scroller')),
        row({ justify: 'center' }, 'emptyTxt'),
      ),
    ),
    row({ gap: 20 }, 'delAllBtn', 'getAllBtn'),
  ),
});

/** Icon for the attachments of a mail: a closed or an open parcel. */
export const MailAccessorySkin = skin({
  width: 72,
  height: 72,
  parts: { parcel: image('mail_parcel', whole), opened: image('mail_parcel_open', whole) },
  layout: free,
  states: { 1: { without: ['opened'] }, 2: { without: ['parcel'] } },
});

/**
 * `noReadTxt` and `alreadyReadTxt` both have a place beside the title, and no state leaves one
 * out, so the code that fills the row must choose. The parcel is chosen by the state of
 * `accessoryFlag`.
 */
export const MailItemSkin = skin({
  height: 108,
  frame: 'row',
  parts: {
    noReadTxt: label('lack', '未读', { fontSize: 20 }),
    alreadyReadTxt: label('quiet', '已读'),
    titleTxt: label('strong', '', { fontSize: 22 }),
    sendTimeTxt: label('quiet'),
    leftTimeTxt: label('quiet'),
    accessoryFlag: part('View', { skinName: 'MailAccessorySkin' }),
  },
  layout: row(
    { pad: [0, 18], gap: 16 },
    fill(
      column(
        { gap: 8, align: 'start' },
        row({ gap: 12 }, 'titleTxt', 'noReadTxt', 'alreadyReadTxt'),
        row({ gap: 18 }, 'sendTimeTxt', 'leftTimeTxt'),
      ),
    ),
    'accessoryFlag',
  ),
});

/**
 * `parts` and `layout` replace those of `dialog` as a whole, so a part that is still needed must
 * be listed again here. Long texts and long item lists scroll within their `maxHeight`.
 */
export const MailWindowSkin = skin({
  ...dialog,
  parts: {
    panelBottomView,
    titleTxt: label('heading'),
    fromTitle: label('quiet', '来自'),
    fromTxt: label('strong', '', { fontSize: 20 }),
    sendTimeTxt: label('quiet'),
    textScroller: scroller(
      {
        group: group(
          { fillsWidth: true },
          { descTxt: label('text', '', { wrap: true, fillsWidth: true, lineSpacing: 10 }) },
          column({ pad: 18, align: 'fill' }, 'descTxt'),
        ),
      },
      { maxHeight: 280 },
    ),
    accessoryTitle: label('heading', '附件', { fontSize: 26 }),
    line: frame('field', { height: 2, grow: 1 }),
    itemScroller: scroller(
      { itemList: list({ itemRenderer: 'SingleItemView' }) },
      { maxHeight: 300, fillsWidth: false },
    ),
    noMailTxt: label('quiet', '此信没有附件'),
    delBtn: button('jade', '删 除', { width: 220 }),
    getItemBtn: button('gold', '领 取', { width: 260 }),
  },
  layout: sheet(
    { gap: 18, align: 'center' },
    'titleTxt',
    row({ gap: 10 }, 'fromTitle', 'fromTxt', space(), 'sendTimeTxt'),
    column({ frame: 'field' }, 'textScroller'),
    row({ gap: 14 }, 'accessoryTitle', 'line'),
    'itemScroller',
    'noMailTxt',
    row({ gap: 24, justify: 'center' }, 'delBtn', 'getItemBtn'),
  ),
});
