/*
 * Lists the opponents for a challenge and sends the challenge when the player taps a cell. The
 * window stores no opponents: it reads `riseList` from `DuelKingCon` on an update and when
 * `kingRivalsKnown` arrives. A change of the count goes to `showChallenges` and leaves the list
 * alone. The cells reuse `DuelKingMainItemView` and differ in when they show a figure.
 */
import * as Events from '#framework/events';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { DisplayEvent } from '#platform/engine/events';
import type { ItemTap } from '#platform/kit/List';
import { GridLayout } from '#platform/kit/layout/GridLayout';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { DialogView } from '#ui/DialogView';
import { bindChallenges, countDown, showChallenges } from './challenges';
import { DuelKingCon, type KingInfo } from './DuelKingCon';
import { DuelKingMainItemView } from './DuelKingMainView';
import type { DuelKingChallengeItemSkin, DuelKingChallengeWindowSkin } from './skins';

export interface DuelKingChallengeWindow extends PartsOf<typeof DuelKingChallengeWindowSkin> {}

/** Window with opponents from the next higher grade of the duel ladder. */
export class DuelKingChallengeWindow extends DialogView {
  static override skin = 'DuelKingChallengeWindowSkin';
  override commands = [Events.kingRivalsKnown, Events.kingCountChanged];

  protected override initUI(): void {
    this.enemyList.layout = new GridLayout({ columns: 3, gap: 10 });
  }

  protected override addUI(): void {
    super.addUI();
    bindChallenges(this, true);
    // The tap passes on the `id` of the opponent in the cell, or 0 if the entry has none.
    this.addL(this.enemyList, 'itemTap', ({ data }: DisplayEvent<ItemTap<KingInfo>>) =>
      DuelKingCon.in?.challengeKing(true, data.item.id ?? 0),
    );
  }

  override update(): void {
    showChallenges(this);
    this.#showOpponents();
  }

  override command(...[code]: Heard<this>): void {
    if (code === Events.kingCountChanged) showChallenges(this);
    else this.#showOpponents();
  }

  /**
   * Also used when new opponents arrive, so the countdown is set together with the list. Without a
   * `DuelKingCon`, the list is empty.
   */
  #showOpponents(): void {
    countDown(this, true, this.hashCode);
    this.enemyList.collection = DuelKingCon.in?.riseList ?? [];
  }
}

export interface DuelKingChallengeItem extends PartsOf<typeof DuelKingChallengeItemSkin> {}

/**
 * Cell of an opponent from the next higher grade. If the opponent's avatar is unknown, the cell shows an icon
 * instead of a figure.
 */
export class DuelKingChallengeItem extends DuelKingMainItemView {
  static override skin = 'DuelKingChallengeItemSkin';

  /**
   * Narrows the condition of the parent class: the avatar must also be known to `avatarTrain`. A
   * missing avatar ID is looked up as 0.
   */
  protected override get hasFigure(): boolean {
    return super.hasFigure && !!Player.in?.avatarTrain?.getAvatarInfo(this.data?.avatarId ?? 0);
  }

  override update(): void {
    if (!this.data) return;
    super.update();
    this.guardTxt.text = DuelKingCon.in?.getGuardName(this.data.rank ?? 0) ?? '';
    // The exact opposite of `hasFigure`, so the icon and the figure don't appear together.
    this.roleImg.visible = !this.hasFigure;
  }
}

classes.register('DuelKingChallengeWindow', DuelKingChallengeWindow);
classes.register('DuelKingChallengeItem', DuelKingChallengeItem);
