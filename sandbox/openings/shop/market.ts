/*
 * Opens one window with a market item and the other with fixed values.
 */
import { Player } from '#player/Player';
import type { Openings } from '../index';

export const openings: Openings = {
  BuyItemWindow: () => ({ item: Player.in!.shop!.getMarketItemInfo(401) }),
  ShopCommonView: () => ({ id: 15001, label: 'SVIP商店' }),
};
