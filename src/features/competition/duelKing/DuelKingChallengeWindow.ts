import { CurrencyConstD } from '#data/CurrencyConstD';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { DisplayEvent } from '#platform/engine/events';
import type { ItemTap } from '#platform/kit/List';
import { GridLayout } from '#platform/kit/layout/GridLayout';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { renderPlayer, unloadPlayer, unrenderPlayer } from '#ui/common/figures';
import { DialogView } from '#ui/DialogView';
import { ItemView } from '#ui/ItemView';
import { bindChallenges, countDown, showChallenges } from './challenges';
import { DuelKingCon, type KingInfo } from './DuelKingCon';
import type { DuelKingChallengeItemSkin, DuelKingChallengeWindowSkin } from './skins';

const HALF = 0.5;

export interface DuelKingChallengeWindow extends PartsOf<typeof DuelKingChallengeWindowSkin> {}

/** Opponents of the next grade. */
export class DuelKingChallengeWindow extends DialogView {
  static override skin = 'DuelKingChallengeWindowSkin';
  override commands = ['c109', 'c110'];

  protected override initUI(): void {
    super.initUI();
    this.enemyList.layout = new GridLayout({ columns: 3, gap: 10 });
  }

  protected override addUI(): void {
    super.addUI();
    bindChallenges(this, true);
    this.addL(this.enemyList, 'itemTap', ({ data }: DisplayEvent<ItemTap<KingInfo>>) =>
      DuelKingCon.in?.challengeKing(true, data.item.id ?? 0),
    );
  }

  override update(): void {
    if (!this.isReady) return;
    super.update();
    showChallenges(this);
    this.#showOpponents();
  }

  override command(code: string): void {
    if (code === 'c110') showChallenges(this);
    else this.#showOpponents();
  }

  #showOpponents(): void {
    countDown(this, true, this.hashCode);
    this.enemyList.collection = DuelKingCon.in?.riseList ?? [];
  }
}

export interface DuelKingChallengeItem extends PartsOf<typeof DuelKingChallengeItemSkin> {}

export class DuelKingChallengeItem extends ItemView<KingInfo> {
  static override skin = 'DuelKingChallengeItemSkin';

  override update(): void {
    const { data } = this;
    const ladder = DuelKingCon.in;
    if (!this.isReady || !data || !ladder) return;
    super.update();
    const { rank = 0, ability = 0, name = '', avatarId = 0, weaponId, fashionId } = data;
    this.rankTxt.text = Msg.getPHE('common_rank_form_0', ladder.getRelaRank(rank));
    this.guardTxt.text = ladder.getGuardName(rank);
    this.powerTxt.text = CurrencyConstD.formatMoney(ability);
    this.nameTxt.text = name;
    const isKnown = avatarId > 0 && !!Player.in?.avatarTrain?.getAvatarInfo(avatarId);
    this.roleImg.visible = !isKnown;
    if (isKnown) renderPlayer(this.rolePic, HALF, avatarId, weaponId, fashionId);
    else unloadPlayer(this.rolePic);
  }

  protected override removeUI(): void {
    unrenderPlayer(this.rolePic);
    super.removeUI();
  }
}

classes.register('DuelKingChallengeWindow', DuelKingChallengeWindow);
classes.register('DuelKingChallengeItem', DuelKingChallengeItem);
declare module '#platform/core/classes' {
  interface Classes {
    DuelKingChallengeWindow: typeof DuelKingChallengeWindow;
    DuelKingChallengeItem: typeof DuelKingChallengeItem;
  }
}
