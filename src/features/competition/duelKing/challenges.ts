import { Data } from '#data/Data';
import { Msg } from '#framework/messages/Msg';
import { Prompt } from '#framework/prompts/Prompt';
import { refuses } from '#framework/prompts/refusals';
import { SECOND } from '#platform/core/DateUtils';
import type { Button } from '#platform/kit/Button';
import type { Label } from '#platform/kit/Label';
import { Player } from '#player/Player';
import { UI } from '#ui/UI';
import type { UIView } from '#ui/UIView';
import { DuelKingCon } from './DuelKingCon';

// Controls of the two windows that list opponents: the number of challenges, the button that buys challenges,
// and the refresh button.

/** Value of `type` that makes `BuyTimeWindow` sell challenges of the duel ladder. */
const ONE_CHALLENGE = 5;

type Opponents = UIView & {
  readonly countTxt: Label;
  readonly addBtn: Button;
  readonly reflashBtn: Button;
};

export function bindChallenges(view: Opponents, isRise: boolean): void {
  view.onTap(view.addBtn, buyChallenge);
  view.onTap(view.reflashBtn, () => {
    const left = DuelKingCon.in?.coolDown(isRise) ?? 0;
    if (left) Prompt.msgId('duel_king_reflash_wait', left);
    else DuelKingCon.in?.getKingList(isRise);
  });
}

export function showChallenges({ countTxt }: Opponents): void {
  countTxt.text = DuelKingCon.in?.count ?? 0;
}

/**
 * Opens the window that sells challenges. If the player still has all free challenges, shows a message as
 * well.
 */
function buyChallenge(): void {
  if ((Data.getSystemParam('KING_CHALLENGE_FREE_COUNT') ?? 0) <= (Player.in?.kingCount ?? 0))
    Prompt.msgId('arena_no_challenge_count');
  const bought = () => Player.in?.kingBuy ?? 0;
  const next = () => Data.getSystemParam('KING_COUNT_INGOT_NUM')?.[bought() + 1];
  if (refuses([!next(), 'sys_buy_times_fail'])) return;
  const limitTime = Data.getSystemParam('KING_PURCHASE_MAX') ?? 0;
  UI.in.openUI('BuyTimeWindow', {
    type: ONE_CHALLENGE,
    limitTime,
    // The window reads these values again when a new day begins.
    get price() {
      return next()?.num;
    },
    get moneyType() {
      return next()?.moneyType;
    },
    get curTime() {
      return limitTime - bought();
    },
  });
}

/**
 * Shows on the refresh button how many seconds are left until the list of opponents can be requested again.
 */
export function countDown(view: Opponents, isRise: boolean, key: number | string): void {
  const tick = () => {
    const left = DuelKingCon.in?.coolDown(isRise) ?? 0;
    view.reflashBtn.label = Msg.getPHE('duel_king_reflash_btn') + (left ? `(${left})` : '');
    if (!left) view.removeTask(key);
    return left;
  };
  if (tick()) view.addCycle(SECOND, tick, key);
}
