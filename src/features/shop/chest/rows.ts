import { Claim } from '#data/Claims';
import { Prompt } from '#framework/prompts/Prompt';
import { classes } from '#platform/core/classes';
import type { Button } from '#platform/kit/Button';
import type { Group } from '#platform/kit/Group';
import type { PartsOf } from '#platform/kit/skin';
import { ResManager } from '#platform/resources/ResManager';
import { ItemView } from '#ui/ItemView';
import { showClaim } from '#ui/widgets/claiming';
import { show } from '#ui/widgets/show';
import { TAB_CORNER } from '#ui/widgets/tabs/TabBarItem2';
import { GameShareManager } from './GameShareManager';
import type {
  TreasureChestFriendListItemInfo,
  TreasureChestInviteItemInfo,
  TreasureChestListItemInfo,
  TreasureChestRewardItemInfo,
} from './records';
import type {
  TreasureChestFriendListItemViewSkin,
  TreasureChestListItemViewSkin,
  TreasureChestRewardItemViewSkin,
} from './skins';

const TAKE_RED = 34_101;

const shares = () => GameShareManager.in;

/**
 * Returns `source` if it is a web address or the name of one of the game's images. Returns an empty text for anything
 * else.
 */
const pictureOf = (source: string): string =>
  /^https?:\/\//i.test(source) || ResManager.has(source) ? source : '';

interface Award {
  readonly status: number;
  checkRedTip(): boolean;
}

/** Base class of rows that show a reward. */
abstract class AwardRow<T extends Award> extends ItemView<T> {
  declare readonly goBtn: Button;
  declare readonly getBtn: Button;
  declare readonly receivedImg: Group;

  protected abstract take(award: T): void;
  protected abstract showAward(award: T): void;

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.getBtn, () => {
      if (this.data) this.take(this.data);
    });
  }

  override update(): void {
    const { data } = this;
    if (!data) return;
    this.showAward(data);
    showClaim(this, data.status);
    if (data.status === Claim.READY)
      this.regRed(this.getBtn, TAKE_RED, data.checkRedTip, data, [], ...TAB_CORNER);
    else this.unregRed(this.getBtn);
  }
}

type Counted = TreasureChestListItemInfo | TreasureChestInviteItemInfo;

export interface CountedRow<T extends Counted>
  extends AwardRow<T>,
    PartsOf<typeof TreasureChestListItemViewSkin> {}

/** Base class of rows that show a reward for a number of opened boxes or invited players. */
export abstract class CountedRow<T extends Counted> extends AwardRow<T> {
  static override skin = 'TreasureChestListItemViewSkin';

  protected showAward({ title, progress, dropItems }: T): void {
    this.nameTxt.text = title;
    this.countTxt.markup = progress;
    this.itemList.collection = dropItems;
  }
}

export class TreasureChestListItemView extends CountedRow<TreasureChestListItemInfo> {
  protected take({ num }: TreasureChestListItemInfo): void {
    shares()?.openAddBox(num);
  }
}

export class TreasureChestInviteItemView extends CountedRow<TreasureChestInviteItemInfo> {
  protected take({ shareId, index }: TreasureChestInviteItemInfo): void {
    shares()?.postAward(shareId, index);
  }
}

export interface TreasureChestFriendListItemView
  extends PartsOf<typeof TreasureChestFriendListItemViewSkin> {}

/**
 * Row of an invited friend, with the reward for the friend's level. If the place is free, the row shows a title instead
 * of a name.
 */
export class TreasureChestFriendListItemView extends AwardRow<TreasureChestFriendListItemInfo> {
  static override skin = 'TreasureChestFriendListItemViewSkin';

  protected showAward(slot: TreasureChestFriendListItemInfo): void {
    this.nameTxt.text = slot.isNull ? slot.title : slot.name;
    show(this.headGrp, !slot.isNull);
    this.updateImage(this.headImg, pictureOf(slot.iconUrl));
    this.levelTxt.markup = slot.levelText;
    this.updateImage(this.rewardImg, slot.rewardType);
    this.rewardTxt.text = String(slot.rewardNumber);
  }

  protected take({ shareId, slotId, postrid }: TreasureChestFriendListItemInfo): void {
    shares()?.levelAward(shareId, slotId, postrid);
  }
}

export interface TreasureChestRewardItemView extends PartsOf<typeof TreasureChestRewardItemViewSkin> {}

/** Row of an invited friend, with the rebate for the friend's purchases. A tap claims the rebate. */
export class TreasureChestRewardItemView extends ItemView<TreasureChestRewardItemInfo | undefined> {
  static override skin = 'TreasureChestRewardItemViewSkin';

  protected override addUI(): void {
    super.addUI();
    this.onTap(this, () => {
      if (this.data) shares()?.getInviteAward(this.data.rid);
      else Prompt.msgId('no_reward');
    });
  }

  override update(): void {
    if (!this.data) return;
    this.nameTxt.text = this.data.name;
    this.rewardTxt.text = this.data.rewardText;
  }
}

classes.register('TreasureChestListItemView', TreasureChestListItemView);
classes.register('TreasureChestInviteItemView', TreasureChestInviteItemView);
classes.register('TreasureChestFriendListItemView', TreasureChestFriendListItemView);
classes.register('TreasureChestRewardItemView', TreasureChestRewardItemView);
