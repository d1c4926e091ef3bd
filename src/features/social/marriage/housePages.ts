/*
 * Shows the couple's house and lets the player upgrade it, buy a better one, study its attributes
 * and collect experience from the mate. The page opens its three windows by name, and each view
 * reads its numbers from `Player.in` and `FateCon.in` when it draws. A tap calls `FateCon`, which
 * sends the request; the new values come back as the events in `commands`, and the views redraw.
 * Showing the page also recalculates the attribute lines that the attribute window lists.
 * Automatic upgrading is tied to the page and ends when the page is removed.
 */
import { ConstD } from '#data/ConstD';
import { FiltersUtils } from '#data/FiltersUtils';
import { PropUtils } from '#data/PropUtils';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { PartsOf } from '#platform/kit/skin';
import { Player } from '#player/Player';
import { CommonUtils } from '#ui/CommonUtils';
import { setBtnEnabled } from '#ui/common/locks';
import { DialogView } from '#ui/DialogView';
import { ItemView } from '#ui/ItemView';
import { OneClickUp } from '#ui/OneClickUp';
import { RedManager } from '#ui/red/RedManager';
import { StackViewBase } from '#ui/StackViewBase';
import { UI } from '#ui/UI';
import { show } from '#ui/widgets/show';
import { FriendCon } from '../friends/FriendCon';
import { FateCon, Red } from './FateCon';
import type { BuildPropInfoList, MarryPriceData } from './records';
import type {
  FateHouseExpWindowViewSkin,
  FateHouseInfoListItemSkin,
  FateHouseInfoWindowViewSkin,
  FateHouseStackViewSkin,
  FateHouseWindowViewSkin,
} from './skins';
import { KindRow, SHOP } from './weddingPages';

/** Code of the red point on the button that opens the window with the mate's experience. */
const EXP_RED = 12_302;
const SCALE = 0.7;
/**
 * States of the page's skin: `GROWING` while the table has a row for the current grade, `FULL` for
 * a grade above 0 without a row.
 */
const GROWING = '1';
const FULL = '2';
// Styles of the attribute lines: `ACTIVE` for attributes that the house gives, `WAITING` for those that need a better
// house.
const ACTIVE = { style: 36, color: 0x1a4b01 };
const WAITING = { style: 46, color: 0x5d5856 };

/**
 * Types the parts that come from the skin. It has no effect at run time, so the names must match
 * those in the skin.
 */
export interface FateHouseStackView extends PartsOf<typeof FateHouseStackViewSkin> {}

/** Page of the house. Shows the couple, and has buttons to upgrade the house. */
export class FateHouseStackView extends StackViewBase {
  static override skin = 'FateHouseStackViewSkin';
  /**
   * `mateNameChanged` redraws the whole page with both figures; the other events redraw just the
   * house.
   */
  override commands = [
    Events.buildLevelChanged,
    Events.buildGradeChanged,
    Events.buildExpChanged,
    Events.houseChanged,
    Events.mateNameChanged,
  ];

  protected override addUI(): void {
    super.addUI();
    const con = FateCon.in;
    if (!con) return;
    // `false` means a single purchase, after which no further step follows.
    this.onTap(this.upBtn, () => con.buildUpGrade(false));
    // Uses the hash code of `con`, not of the page, because `on_buildExp` of the house requests
    // the next step with that same code.
    this.onTap(this.autoBtn, () => OneClickUp.openOneClick(con.hashCode, true));
    this.onTap(this.lookBtn, () => UI.in.openUI('FateHouseInfoWindowView'));
    this.onTap(this.houseBtn, () => UI.in.openUI('FateHouseWindowView'));
    this.onTap(this.expBtn, () => UI.in.openUI('FateHouseExpWindowView'));
    this.onTap(this.shopBtn, () => Player.in?.shop?.openShopUI(SHOP));
    this.bindItem(this.upBtn, Red.HOUSE);
    this.bindItem(this.expBtn, EXP_RED);
    this.bindItem(this.shopBtn, RedManager.SHOP_TAG_3005 ?? 0);
    this.addL(this.coinCheckBox, 'change', () => this.#chooseCoin());
    // Without an argument, `buildUpGrade` is one step of a series. A change of `buildExp` asks for
    // the next step, while an error code from the server or a cancelled payment ends the series.
    OneClickUp.register(this, this.autoBtn, this.stopBtn, con, con.buildUpGrade);
  }

  protected override onShow(): void {
    // Ends with `houseChanged`, which also redraws the house on this page.
    FateCon.in?.getBuildProps();
  }

  override update(): void {
    const player = Player.in;
    if (!player) return;
    // `isCoin` lives in `FateCon` and outlasts the page, so it is matched to the checkbox before
    // the player taps anything.
    this.#chooseCoin();
    this.nameTxt.text = player.name;
    this.mateNameTxt.text = player.mateName ?? '';
    CommonUtils.renderPlayer(this.playerGroup, SCALE);
    const { mateAvatarId, mateWeaponId, mateFashionId } = player;
    // A divorce resets the mate's properties, so the old figure has to be taken away.
    if (mateAvatarId)
      CommonUtils.renderPlayer(this.mateGroup, SCALE, mateAvatarId, mateWeaponId, mateFashionId);
    else CommonUtils.unloadPlayer(this.mateGroup);
    this.#showHouse();
  }

  override command(...[code]: Heard<this>): void {
    // After a wedding or divorce, the look of the mate's figure changes right after the name.
    if (code === Events.mateNameChanged) this.later(this.update);
    else this.#showHouse();
  }

  #chooseCoin(): void {
    if (FateCon.in) FateCon.in.isCoin = this.coinCheckBox.selected;
  }

  #showHouse(): void {
    const con = FateCon.in;
    const player = Player.in;
    if (!con || !player) return;
    const { buildGrade, buildLevel, buildExp } = player;
    this.gradeTxt.text = Msg.getPHE('common_grade_desc_2', buildGrade);
    // Each house level needs a picture with this name, such as `fate_house_name_3` for level 3.
    this.nameImg.source = `fate_house_name_${buildLevel}`;
    this.updateImage(this.bgImg, con.getMarryPriceDataByLevel(buildLevel)?.buildRes);
    this.abilityTxt.text = String(con.buildAbility);
    const data = con.getBuildData(buildGrade);
    if (data) {
      this.currentState = GROWING;
      // The bar compares `buildExp` with the experience in the row of the current grade, for
      // example 30 of 120.
      this.expBar.maximum = data.exp;
      this.costView.itemId_1 = data.consumeItem;
      this.costView.costNum_1 = data.consumeNumber;
    } else if (buildGrade) {
      // The grade is past the last row, so the bar uses its own value as maximum and looks full,
      // for example 450 of 450. `|| 1` keeps the maximum above 0 when there is no experience. At
      // grade 0 without a row, the state stays as it was.
      this.currentState = FULL;
      this.expBar.maximum = buildExp || 1;
    }
    this.expBar.value = buildExp;
  }

  protected override removeUI(): void {
    // Ends a running series first, so that no further upgrades are bought once the page is gone.
    OneClickUp.closeOneClick();
    OneClickUp.unRegister(this.hashCode);
    CommonUtils.unrenderPlayer(this.playerGroup);
    CommonUtils.unrenderPlayer(this.mateGroup);
  }
}

export interface FateHouseWindowView extends PartsOf<typeof FateHouseWindowViewSkin> {}

/** Window in which the player buys a better house. */
export class FateHouseWindowView extends DialogView {
  static override skin = 'FateHouseWindowViewSkin';
  override commands = [Events.buildLevelChanged];

  protected override addUI(): void {
    super.addUI();
    this.onTap(this.sureBtn, () => {
      // Reads the selection at the time of the tap. `setBuildLevel` itself still turns down a
      // house below the current level and an unmarried player.
      if (this.#kind) FateCon.in?.setBuildLevel(this.#kind);
    });
    this.addL(this.itemList, 'change', this.#showButton);
  }

  get #kind(): MarryPriceData | undefined {
    return this.itemList.selectedItem;
  }

  override update(): void {
    const con = FateCon.in;
    const player = Player.in;
    if (!con || !player) return;
    const mate = FriendCon.in?.getFollowInfo(player.mateRid);
    // Without an entry in the follow list, for example when there is no mate, a general text
    // replaces the name.
    this.nameTxt.text = mate?.name ?? Msg.getContent('scramble_boss_no_owner');
    this.itemList.collection = con.marryPriceDatas;
    // Selects the next better house, or the best one if the player already has it.
    const kind = con.getMarryPriceDataByLevel(player.buildLevel + 1) ?? con.getMaxPriceData();
    // `kind` is an object from this same list, so `indexOf` finds it. A player with level 2 gets
    // the row of level 3 selected. At the highest level the last row is selected, and the button
    // is locked. An empty table gives -1, which selects nothing.
    this.itemList.selectedIndex = kind ? con.marryPriceDatas.indexOf(kind) : -1;
    this.#showButton();
  }

  #showButton(): void {
    // A missing selection counts as level 0, so the button is locked. It is also locked for an
    // equal level, because that house is already owned.
    const isBetter = (this.#kind?.buildLevel ?? 0) > (Player.in?.buildLevel ?? 0);
    setBtnEnabled(this.sureBtn, isBetter);
  }
}

export class FateHouseListItemView extends KindRow {
  static override skin = 'FateHouseListItemViewSkin';

  protected override picturesOf({ houseNameRes, houseDescRes }: MarryPriceData) {
    // `as const` makes this a pair in fixed order, the name first and the description second.
    return [houseNameRes, houseDescRes] as const;
  }
}

export interface FateHouseInfoWindowView extends PartsOf<typeof FateHouseInfoWindowViewSkin> {}

/** Window with the attributes of the house. */
export class FateHouseInfoWindowView extends DialogView {
  static override skin = 'FateHouseInfoWindowViewSkin';
  override commands = [Events.houseChanged];

  override update(): void {
    this.updateImage(this.bgImg, ConstD.getCommonImg('co_bg_1'));
    CommonUtils.renderPlayer(this.playerGroup, SCALE);
    // Draws the numbers. They are kept apart from the figure, so that `houseChanged` doesn't
    // render the player again.
    this.command();
  }

  override command(): void {
    if (!FateCon.in) return;
    this.abilityTxt.text = String(FateCon.in.buildAbility);
    // Hands over a new array each time, because the calculation changes the lines in place and
    // `buildProps` stays the same array.
    this.itemList.collection = [...FateCon.in.buildProps];
  }

  protected override removeUI(): void {
    CommonUtils.unrenderPlayer(this.playerGroup);
  }
}

export interface FateHouseInfoListItem extends PartsOf<typeof FateHouseInfoListItemSkin> {}

export class FateHouseInfoListItem extends ItemView<BuildPropInfoList | undefined> {
  static override skin = 'FateHouseInfoListItemSkin';

  override update(): void {
    const { data } = this;
    if (!data) return;
    const isActive = (Player.in?.buildLevel ?? 0) >= data.level;
    const { style, color } = isActive ? ACTIVE : WAITING;
    const [{ property, num }] = data.props;
    // Rounds the value up, because the heroes get the rounded value.
    this.propItem.data = { property, num: PropUtils.getAttrCeilValue(num, property), style };
    show(this.conditionTxt, !isActive);
    // Finds the wedding whose house has this level, since the condition names the wedding and not
    // the number.
    const kind = FateCon.in?.getMarryPriceDataByLevel(data.level || 1);
    this.conditionTxt.text = Msg.getPHE('fate_build_prop_desc', kind?.name ?? '');
    const { upgradeValue } = data;
    // Hidden when the next upgrade adds nothing to this attribute.
    show(this.nextGroup, upgradeValue > 0);
    this.nextTxt.textColor = color;
    this.nextTxt.text = PropUtils.getCeilValueString(upgradeValue, property);
  }
}

export interface FateHouseExpWindowView extends PartsOf<typeof FateHouseExpWindowViewSkin> {}

/** Window with the amounts of experience that the mate has sent. */
export class FateHouseExpWindowView extends DialogView {
  static override skin = 'FateHouseExpWindowViewSkin';
  override commands = [Events.mateExpChanged];

  protected override addUI(): void {
    super.addUI();
    this.bindItem(this.getBtn, Red.HOUSE_EXP);
    this.onTap(this.getBtn, () => {
      // Sends the request to collect and then asks for the list again, so `FateCon` is brought up
      // to date although the window closes.
      FateCon.in?.receiveBuildMateExp();
      this.close();
    });
    // The answer arrives in `onGetBuildMateExps`, which raises `mateExpChanged`. Until then, the
    // window shows the amounts that `FateCon` already has.
    FateCon.in?.getBuildMateExps();
  }

  override update(): void {
    const { exps = [] } = FateCon.in ?? {};
    this.itemList.collection = [...exps];
    // The button is grey if there is no experience to collect. A tap still closes the window.
    this.getBtn.filters = exps.length ? null : FiltersUtils.GRAY_FILTER;
  }
}

// `UI.in.openUI` finds the windows by these strings, so a new name must also be changed in the
// calls above.
classes.register('FateHouseStackView', FateHouseStackView);
classes.register('FateHouseWindowView', FateHouseWindowView);
classes.register('FateHouseListItemView', FateHouseListItemView);
classes.register('FateHouseInfoWindowView', FateHouseInfoWindowView);
classes.register('FateHouseInfoListItem', FateHouseInfoListItem);
classes.register('FateHouseExpWindowView', FateHouseExpWindowView);
