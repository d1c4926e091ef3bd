/*
 * Describes the parts and the layout of the page of personal bosses and of its rows. The views
 * take their members from these skins through `PartsOf`, so a renamed part has to be renamed in
 * the view class too.
 */
import { button, frame, group, label, list, scroller, untouched, whole } from '#platform/kit/parts';
import { column, fill, free, part, row, skin, space } from '#platform/kit/skin';
import { ANY, inLine, rewards } from '#ui/widgets/blocks';

export const BossPersonalViewSkin = skin({
  parts: {
    listScroller: scroller({ bossList: list({ itemRenderer: 'BossPersonalViewItem', gap: 10 }) }),
    shopBtn: button('jade', '首领商店', { width: 190 }),
    oneKeySweepBtn: button('gold', '一键扫荡', { width: 200 }),
  },
  layout: column(
    { gap: 14, align: 'fill' },
    fill('listScroller'),
    row({ height: 76, pad: [0, 6] }, 'shopBtn', space(), 'oneKeySweepBtn'),
  ),
});

/**
 * The boss group ends at 14 + 488 = 502 and the action group starts at 694 - 10 - 172 = 512, which
 * leaves a gap of 10. The states decide what stays in the action group: a locked boss keeps only
 * `conditionTxt`, and an open one keeps `timesTxt` with one of the two buttons.
 * `BossPersonalViewItem` selects the state by its name.
 */
export const BossPersonalViewItemSkin = skin({
  width: 694,
  height: 152,
  parts: {
    ground: frame('row', { ...whole, ...untouched }),
    bossGrp: group(
      { left: 14, top: 14, width: 488, height: 124 },
      {
        bossInfoGroup: part('BossInfoGroup', { left: 0, top: 0 }),
        itemScroller: scroller({ itemList: rewards(ANY) }, inLine(356, { left: 130, top: 48 })),
      },
      free,
    ),
    cardImg: group(
      { left: 14, top: 10, ...untouched },
      { cardTxt: label('gold', '月卡', { fontSize: 18 }) },
      row({ frame: 'gold', pad: [2, 8] }, 'cardTxt'),
    ),
    actionGrp: group(
      { right: 10, top: 12, bottom: 12, width: 172 },
      {
        timesTxt: label('text', '', { fontSize: 20 }),
        challengeBtn: button('gold', '挑 战', { width: 170 }),
        clearBtn: button('jade', '扫 荡', { width: 170 }),
        conditionTxt: label('lack', '', { wrap: true, fillsWidth: true, align: 'center', fontSize: 22 }),
      },
      column({ gap: 8, justify: 'center' }, 'timesTxt', 'challengeBtn', 'clearBtn', 'conditionTxt'),
    ),
  },
  layout: free,
  states: {
    notActive: { without: ['timesTxt', 'challengeBtn', 'clearBtn'] },
    activeAndCanRush: { without: ['challengeBtn', 'conditionTxt'] },
    activeAndCanChallenge: { without: ['clearBtn', 'conditionTxt'] },
  },
});
