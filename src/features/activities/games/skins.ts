/*
 * Defines two log windows with the same scrolling list, built by a function so that each skin gets
 * its own parts.
 */
import { list, scroller } from '#platform/kit/parts';
import { skin } from '#platform/kit/skin';

const log = () => ({
  parts: {
    scroller: scroller(
      { logList: list({ itemRenderer: 'WishDrawLogItem', emptyText: '还没有人中奖' }) },
      { height: 560 },
    ),
  },
});

export const WishDrawLogViewSkin = skin(log());
export const SlotMachineRecordListViewSkin = skin(log());
