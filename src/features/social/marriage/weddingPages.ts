/*
 * Leads the player from choosing a friend, through the proposal and its answer, to the
 * announcement and the gifts for other couples. The views keep little state: they read
 * `FateCon.in`, `Player.in` and `FriendCon.in` when they are updated, and send decisions back
 * through `FateCon`. The chosen friend becomes the `params` of the window for the kind of wedding,
 * which proposes with the friend's `rid` and the ID of the selected row. The windows for a
 * proposal, a result and a blessing also draw from their `params`, and closing a blessing leads to
 * the next waiting wedding.
 */
import { ConstD } from '#data/ConstD';
import * as Events from '#framework/events';
import { Prompt } from '#framework/prompts/Prompt';
import { CallLater } from '#platform/core/CallLater';
import { classes } from '#platform/core/classes';
import { pauseTaps } from '#platform/core/remote/answers';
import { ListCollection } from '#platform/kit/ListCollection';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import type { PlayerInfo } from '#player/profiles/PlayerInfo';
import { DialogView } from '#ui/DialogView';
import { DropDownConnector } from '#ui/DropDownConnector';
import { ItemView } from '#ui/ItemView';
import { RedManager } from '#ui/red/RedManager';
import { StackViewBase } from '#ui/StackViewBase';
import { UI } from '#ui/UI';
import { bustUrl } from '#ui/widgets/blocks';
import type { CostView } from '#ui/widgets/CostView';
import { showHead } from '#ui/widgets/icons/showHead';
import { show } from '#ui/widgets/show';
import { FRIENDS, FriendCon } from '../friends/FriendCon';
import { FateCon, type MarryNotice, type Money, type Proposal } from './FateCon';
import type { MarryPriceData } from './records';
import type {
  FateWeddingBlessingWindowViewSkin,
  FateWeddingListItemViewSkin,
  FateWeddingProposeWindowViewSkin,
  FateWeddingResultWindowViewSkin,
  FateWeddingStackViewSkin,
  FateWeddingWindowViewSkin,
} from './skins';

/** ID of the shop for couples. */
export const SHOP = 3005;
/**
 * Values for `currentState`. They name states of the skin, so both sides must use the same
 * strings.
 */
const SINGLE = '1';
const MARRIED = '2';

/** Shows only the price, and not how much money the player has. */
export function showMoney(view: CostView, { moneyType = 0, num = 0 }: Money): void {
  view.costForm_1 = '{$1}';
  // Both fields default to 0 in the parameter list, so the view gets numbers even from a record
  // without a price.
  view.currencyId_1 = moneyType;
  view.costNum_1 = num;
}

/**
 * Merges with the class of the same name, which gives the parts of the skin their types. The
 * interface emits no code, so the class assigns nothing to these parts itself.
 */
export interface FateWeddingStack extends PartsOf<typeof FateWeddingStackViewSkin> {}

/** Page on which the player selects a friend to marry. Married players see a button for a divorce instead. */
export class FateWeddingStack extends StackViewBase {
  static override skin = 'FateWeddingStackViewSkin';
  override commands = [Events.mateRidChanged];
  #choice: DropDownConnector | undefined;
  /**
   * Friend who gets the proposal. `#showCandidates()` looks for the same `rid` again whenever it
   * rebuilds the list.
   */
  #candidate: PlayerInfo | undefined;
  readonly #candidates = new ListCollection<PlayerInfo>();
  /** Label of `chooseBtn` while no friend is selected. */
  #invitation = '';

  protected override initUI(): void {
    // Must be read before `#choose()` first writes a friend's name into the label. Otherwise that
    // name would be shown when nobody is selected.
    this.#invitation = this.chooseBtn.label;
    this.#choice = new DropDownConnector(this.dropDownGroup, this.chooseBtn, 'FateWeddingNameItemSkin');
    this.#choice.setSelectChange(this.#choose, this);
  }

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.marryBtn, () => this.#marry());
    this.onTap(this.divorceBtn, () => FateCon.in?.divorce());
    this.onTap(this.helpBtn, () => UI.in.openUI('IntroductionView', { skinName: this.skinName }));
    this.onTap(this.shopBtn, () => Player.in?.shop?.openShopUI(SHOP));
    // Reads the friends again at the tap, so that the list includes changes since the last update.
    this.onTap(this.chooseBtn, () => this.#showCandidates());
    this.bindItem(this.shopBtn, RedManager.SHOP_TAG_3005 ?? 0);
  }

  override update(): void {
    const player = Player.in;
    if (!player) return;
    this.updateImage(this.bgImg, ConstD.getFateBg('bg_1', true));
    // A `mateRid` of 0 means that the player is single.
    this.currentState = player.mateRid > 0 ? MARRIED : SINGLE;
    // Needs the connector from `initUI()`. `removeUI()` undoes this call with `removeEvt()`.
    this.#choice!.addEvt();
    this.#showCandidates();
  }

  /**
   * Rebuilds the list of friends without the player, and then restores the selection. If friend 7
   * was selected and the friends are now 5 and 9, the search finds nothing, and
   * `#choose(undefined)` brings back the invitation.
   */
  #showCandidates(): void {
    const friends = FriendCon.in?.viewGetList(FRIENDS) ?? [];
    const others = friends.filter(({ rid }) => rid !== Player.in?.rid);
    // Keeps the order of the rows while the list is open, so that a tap can't hit another player.
    if (this.dropDownGroup.visible) this.#candidates.renew(others);
    else this.#candidates.replaceAll(others);
    // Takes the rows from `#candidates` and not from `others`, because the collection holds the
    // order that should stay on screen.
    this.#choice!.dataSource = [...this.#candidates];
    // Compares by `rid`, because a new list may hold another object for the same player.
    this.#choose(others.find(({ rid }) => rid === this.#candidate?.rid));
  }

  protected override removeUI(): void {
    this.#choice?.removeEvt();
  }

  /**
   * Called by the drop-down after a selection and by `#showCandidates()` after a rebuild. The
   * candidate, the label and the head change together here, so that the page shows the player who
   * would get the proposal.
   */
  #choose(player: PlayerInfo | undefined): void {
    this.#candidate = player;
    this.chooseBtn.label = player?.name ?? this.#invitation;
    showHead(this.playerIcon, player);
  }

  #marry(): void {
    if (this.#candidate) UI.in.openUI('FateWeddingWindowView', this.#candidate);
    else Prompt.msgId('fate_no_mate_object');
  }
}

export interface FateWeddingWindowView extends PartsOf<typeof FateWeddingWindowViewSkin> {}

/** Window in which the player selects the kind of wedding for a proposal. */
export class FateWeddingWindowView extends DialogView<PlayerInfo> {
  static override skin = 'FateWeddingWindowViewSkin';

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.sureBtn, () => {
      // Stays `undefined` while no row is selected. A tap on `sureBtn` then does nothing if a mate
      // is known.
      const kind: MarryPriceData | undefined = this.itemList.selectedItem;
      // Covers missing `params` as well as a `rid` of 0.
      if (!this.params?.rid) Prompt.msgId('fate_no_mate_object');
      else if (kind) FateCon.in?.proposeMarry(this.params.rid, kind.id);
    });
    this.itemList.selectedIndex = 0;
  }

  override update(): void {
    this.nameTxt.text = this.params?.name ?? '';
    this.itemList.collection = FateCon.in?.marryPriceDatas;
  }
}

/** ID of the kind of wedding whose rewards the player can only receive once. */
const GIVEN_ONCE = 100;
/** Returns whether the player has received the rewards of `GIVEN_ONCE`. The first bit of `marryFlag` tells this. */
const hasReceived = (kindId: number): boolean =>
  kindId === GIVEN_ONCE && ((Player.in?.marryFlag ?? 0) & 1) > 0;

export interface KindRow extends PartsOf<typeof FateWeddingListItemViewSkin> {}

/** Base class of rows for a kind of wedding or for its house. */
export abstract class KindRow extends ItemView<MarryPriceData | undefined> {
  /**
   * Returns the names of the two images that differ between the kinds of rows. `update()` fills in
   * everything else from the same record.
   */
  protected abstract picturesOf(kind: MarryPriceData): readonly [name: string, description: string];

  override update(): void {
    const { data } = this;
    if (!data) return;
    const [name, description] = this.picturesOf(data);
    this.nameImg.source = name;
    this.descImg.source = description;
    this.itemList.collection = data.rewards;
    showMoney(this.costView, data);
    // Marks the houses up to the player's level. With a `buildLevel` of 2, the rows of levels 1
    // and 2 are marked and a row of level 3 isn't. Without a player, the level counts as 0.
    show(this.markImg, data.buildLevel <= (Player.in?.buildLevel ?? 0));
    // For kind 100, a `marryFlag` of 3 shows the image, because 3 & 1 is 1. A flag of 2 hides it,
    // because 2 & 1 is 0. Other kinds never show it.
    show(this.receivedImg, hasReceived(data.id));
  }
}

export class FateWeddingListItemView extends KindRow {
  static override skin = 'FateWeddingListItemViewSkin';

  protected override picturesOf({ nameRes, descRes }: MarryPriceData) {
    // Without `as const`, the result would have the type `string[]`, which doesn't fit the pair
    // that the base class declares.
    return [nameRes, descRes] as const;
  }
}

export interface FateWeddingProposeWindowView extends PartsOf<typeof FateWeddingProposeWindowViewSkin> {}

/** Window with a proposal from another player. Closing the window refuses the proposal. */
export class FateWeddingProposeWindowView extends DialogView<Proposal> {
  static override skin = 'FateWeddingProposeWindowViewSkin';
  override isDecision = true;

  protected override addUI(): void {
    super.addUI();
    // Shared by `refuseBtn` and by the close and back handlers of the panel, so that the proposer
    // gets an answer whichever of them the player uses.
    const refuse = () => {
      // The next proposal appears in the same window.
      pauseTaps();
      FateCon.in?.rejectMarry(this.params!.rid);
      this.close();
    };
    this.panelBottomView.closeHandler = this.panelBottomView.backHandler = refuse;
    this.onTap(this.refuseBtn, refuse);
    this.onTap(this.agreeBtn, () => {
      pauseTaps();
      FateCon.in?.agreeMarry(this.params!.rid);
      this.close();
    });
  }

  override update(): void {
    if (!this.params) return;
    const { type, name } = this.params;
    const kind = FateCon.in?.getMarryPriceData(type);
    this.updateImage(this.bgImg, ConstD.getFateImg('fate_wedding_bg_3', false));
    this.nameTxt.text = name;
    // The image follows the level of the house and not the ID of the kind: a kind with
    // `buildLevel` 2 uses `fate_wedding_name_2`.
    this.kindImg.source = kind ? `fate_wedding_name_${kind.buildLevel}` : '';
    this.itemList.collection = kind?.rewards;
    show(this.receivedImg, hasReceived(type));
  }
}

interface Wedding {
  readonly mateRid: number;
  readonly meIsProposer: boolean;
}

export interface FateWeddingResultWindowView extends PartsOf<typeof FateWeddingResultWindowViewSkin> {}

/** Window that shows the couple after the wedding. The player who has proposed comes first. */
export class FateWeddingResultWindowView extends DialogView<Wedding> {
  static override skin = 'FateWeddingResultWindowViewSkin';

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.sureBtn, this.close);
  }

  override update(): void {
    if (!this.params) return;
    this.updateImage(this.bgImg, ConstD.getFateImg('fate_wedding_bg_8', false));
    const { mateRid, meIsProposer } = this.params;
    // The player comes first here and the mate second. If the player was the one who accepted, the
    // pair is reversed, so that the proposer is still on the left. A mate whose profile isn't
    // found gets an empty name.
    const couple = [Player.in, FriendCon.in?.getFollowInfo(mateRid)];
    const [first, second] = meIsProposer ? couple : couple.toReversed();
    this.nameTxt1.text = first?.name ?? '';
    this.nameTxt2.text = second?.name ?? '';
    showHead(this.playerIcon1, first);
    showHead(this.playerIcon2, second);
    // If a profile is missing, the left side falls back to `avatar_1` and the right side to
    // `avatar_2`, so the two sides still differ.
    this.leftImg.source = bustUrl(`avatar_${first?.sex ?? 1}`);
    this.rightImg.source = bustUrl(`avatar_${second?.sex ?? 2}`);
  }
}

export interface FateWeddingBlessingWindowView extends PartsOf<typeof FateWeddingBlessingWindowViewSkin> {}

/** Window with the wedding of two other players. The player can send one of three gifts. */
export class FateWeddingBlessingWindowView extends DialogView<MarryNotice> {
  static override skin = 'FateWeddingBlessingWindowViewSkin';
  override isDecision = true;

  /**
   * Parts for the three gifts. The position of a row is also the index in `marryGiftDatas`, so the
   * order must match. A getter reads the parts when they are needed, whereas a field would read
   * them during construction.
   */
  get #gifts() {
    return [
      [this.giftItem1, this.costView1, this.sendBtn1],
      [this.giftItem2, this.costView2, this.sendBtn2],
      [this.giftItem3, this.costView3, this.sendBtn3],
    ] as const;
  }

  protected override addUI(): void {
    super.addUI();
    for (const [index, [, , button]] of this.#gifts.entries()) {
      this.onTap(button, () => {
        const { id = 0 } = FateCon.in?.marryGiftDatas[index] ?? {};
        // The window stays open if `wishMarry()` returns a false value, so the player can select
        // another gift.
        if (FateCon.in?.wishMarry(this.params!.sn, id)) this.close();
      });
    }
  }

  override update(): void {
    if (!this.params) return;
    this.updateImage(this.bgImg, ConstD.getFateImg('fate_wedding_bg_3', false));
    this.proposerTxt.text = this.params.proposerName;
    this.mateTxt.text = this.params.mateName;
    for (const [index, [item, cost]] of this.#gifts.entries()) {
      const gift = FateCon.in?.marryGiftDatas[index];
      // Shows just the first reward, even if the gift contains several.
      item.data = gift?.rewards[0];
      if (gift) showMoney(cost, gift);
    }
  }

  /** Removes the shown wedding from `marryNoticeMap`, and then shows the next one. */
  protected override removeUI(): void {
    // Must come before the check for the next wedding, which could otherwise find this one again.
    if (this.params) FateCon.in?.removeMarryNotice(this.params.sn);
    // Deferred, so that the next window isn't opened in the middle of removing this one.
    CallLater.add(showNextWedding);
  }
}

const showNextWedding = () => FateCon.in?.checkNextMarryNotice();

// The names must equal the strings by which views are opened, as in
// `openUI('FateWeddingWindowView')`.
classes.register('FateWeddingStack', FateWeddingStack);
classes.register('FateWeddingWindowView', FateWeddingWindowView);
classes.register('FateWeddingListItemView', FateWeddingListItemView);
classes.register('FateWeddingProposeWindowView', FateWeddingProposeWindowView);
classes.register('FateWeddingResultWindowView', FateWeddingResultWindowView);
classes.register('FateWeddingBlessingWindowView', FateWeddingBlessingWindowView);
