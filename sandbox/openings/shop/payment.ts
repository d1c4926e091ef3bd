/*
 * Opens the window with a cost far above the balance.
 */
import type { Openings } from '../index';

const order = { wid: 1, txid: '1-1', goodsId: 1, price: 60 };

export const openings: Openings = {
  TencentNewsRecharge: () => ({ balance: 50, costNum: 600, param: order }),
};
