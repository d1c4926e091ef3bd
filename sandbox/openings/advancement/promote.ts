/*
 * Opens the windows with type 1, bare or in an object, with a reward looked up for that type, or
 * with a made-up offer.
 */
import { Item } from '#data/items';
import type { DoubledOffer } from '#features/advancement/promote/SuccessPromoteWindow';
import { Player } from '#player/Player';
import type { Openings } from '../index';

const type = () => 1;

export const openings: Openings = {
  PromotePropWindow: type,
  PromoteSkillWindowView: () => ({ type: 1, defaultIndex: 1 }),
  PromotePelletWindow: type,
  PromoteAwakeWindow: type,
  PromoteRewardView: type,
  SuccessPromoteView: () => Player.in!._promoteController!.getSysInfoByType(1)!.getRewardInfoByIndex(2),
  // Both callbacks are empty, so calling them changes nothing. The item counts are 1, 5 and 9.
  SuccessPromoteWindow: (): DoubledOffer => ({
    func_one() {},
    func_more() {},
    descStr: '花费50元宝，可得双倍奖励',
    moneyType: 1,
    moneyNum: 50,
    items: [101, 102, 103].map((id, place) => Item.getItemObject(0, id, 1 + 4 * place)!),
  }),
};
