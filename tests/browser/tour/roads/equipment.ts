/*
 * Takes one player through the upgrades of the hero and the equipment, as a fixed series of steps
 * that each get only the player. The steps pass state on through the game itself: items given
 * early are used later, and a window left open is where the next step continues. RoleView, opened
 * by the first step, is used in this way up to the step for the other upgrades. The target plan
 * has to precede the diamonds, which it unlocks. Most upgrades go through grow, which gets a
 * window and the path of a button in it.
 */
import { give, grow, scrollDown } from '../growth';
import type { Road } from '../Road';
import type { Tourist } from '../Tourist';

type Step = (player: Tourist) => Promise<void>;

/**
 * The position is the tab in ForgeView, and the value is the button to use on that page. The last
 * two pages both call their button castingBtn, so the repetition is needed to reach the fourth
 * tab.
 */
const FORGE_PAGES = ['intensifyBtn', 'levelUpBtn', 'castingBtn', 'castingBtn'];
/**
 * Item IDs of equipment of the second quality, one for each slot. The weapon is missing, because the player already has
 * a better one.
 */
const SUIT = [2042, 2043, 2044, 2045, 2046, 2047, 2048];
/** Item IDs of runes. The last two can be combined. */
const RUNES = [3711, 3701, 3701];
/** Level of a promotion at which the player gets a reward. */
const AWARDED = 5;
/**
 * The first two are item IDs for the bag step. The third is the ID of an icon in the city, not of
 * an item.
 */
const [BOX, USELESS, ADVICE] = [4201, 2002, 72_040];
const FIFTH_ROUND = 10050;
/**
 * Item IDs. GOD_SWORD is given four times in total: once in the first step, and three times more
 * just before the god arms are upgraded.
 */
const [GOD_SWORD, FORMER_SWORD, JEWEL, DIAMOND_SWORD] = [3001, 3101, 3801, 2301];

/**
 * Gives the items before it opens the window, so that the button for automatic equipping finds
 * them in the bag. RoleView stays open for the next steps.
 */
const role: Step = async player => {
  await give(player, ...SUIT, GOD_SWORD, FORMER_SWORD, JEWEL, ...RUNES);
  await player.tap('HomeView', 'bottomMenuView.tabBar.rendererAt(1)');
  await grow(player, 'RoleView', 'page.autoWearEquipBtn');
  await player.visit('RoleView', 'page.lookBtn', 'RoleAttView');
  await player.visit('RoleView', 'page.rect', 'HeroSkillShowView');
  await player.tap('RoleView', 'tabBar.rendererAt(1)');
  await grow(player, 'RoleView', 'page.upLevelBtn');
};

/** Raises a promotion until its reward and its awakening are available. */
const promotion: Step = async player => {
  await player.tap('RoleView', 'tabBar.rendererAt(2)');
  // The game suggests an item that is needed later, so the suggestion is closed.
  await player.close('ItemUseTip');
  // Runs for the levels 1 to 4, so four upgrades take a promotion from level 1 to level 5, where
  // the reward further below can be claimed.
  for (let level = 1; level < AWARDED; level++) await grow(player, 'RoleView', 'page.autoUpLevelBtn');
  await player.tap('SuccessPromoteView', 'getMoreBtn');
  await player.tapNamed('sureBtn');
  await player.tap('RoleView', 'page.skillList.rendererAt(0)');
  await grow(player, 'PromoteSkillWindowView', 'upLevelBtn');
  await player.close('PromoteSkillWindowView');
  await player.tap('RoleView', 'page.attributeDanBtn');
  await grow(player, 'PromotePelletWindow', 'upLevelBtn');
  await player.close('PromotePelletWindow');
  await player.tap('RoleView', 'page.rewardBtn');
  await player.tap('PromoteRewardView', 'itemList.rendererAt(0).receivedBtn');
  await player.close('PromoteRewardView');
  await player.visit('RoleView', 'page.lookBtn', 'PromotePropWindow');
  // Uses an elixir. It raises the promotion to the level that is needed for the awakening.
  await player.tap('RoleView', 'page.autoUpLevelBtn');
  await player.tap('ItemUseTip', 'useBtn');
  await player.tap('SuccessPromoteView', 'getBtn');
  await player.tap('RoleView', 'page.awakeBtn');
  await grow(player, 'PromoteAwakeWindow', 'awakeBtn');
  await player.close('PromoteAwakeWindow');
};

const talents: Step = async player => {
  await player.tap('RoleView', 'tabBar.rendererAt(3)');
  await player.tap('RoleView', 'page.talentList2.rendererAt(0)');
  await grow(player, 'TalentDetailsView', 'upLevelBtn', 'nextAbilityTxt');
};

const rebirth: Step = async player => {
  // Returns to the first tab, because the talents have left the fourth one open. The step for the
  // other upgrades relies on this tab too, and doesn't select it again.
  await player.tap('RoleView', 'tabBar.rendererAt(0)');
  await player.tap('RoleView', 'page.rebirthBtn');
  await player.tap('RebirthView', 'page.getLinkBtn');
  await player.tap('RebirthExchangeWindow', 'addBtn');
  await player.tap('RebirthPurchaseWindow', 'confirmBtn');
  await player.tapNamed('sureBtn');
  // The purchase window is still open after the confirmed purchase. It's closed here, so that the
  // exchange window below it can be used.
  await player.tap('RebirthPurchaseWindow', 'cancelBtn');
  // Adds the experience before the five exchanges, so that they don't depend on how much the hero
  // has gained in earlier fights.
  await player.command('debug_addHeroExp', 100000);
  for (let times = 0; times < 5; times++) await player.tap('RebirthExchangeWindow', 'exchangeBtn');
  await player.close('RebirthExchangeWindow');
  await grow(player, 'RebirthView', 'page.upGradeBtn');
  await player.tap('RebirthView', 'tabBar.rendererAt(1)');
  await grow(player, 'RebirthView', 'page.autoWearBtn');
  await player.tap('RebirthView', 'tabBar.rendererAt(2)');
  await player.tap('RebirthView', 'page.clearBtn');
  await grow(player, 'RebirthView', 'page.exchangeBtn');
  await player.close('RebirthView');
};

/** Uses all other upgrades in the hero's window. */
const ways: Step = async player => {
  await player.tap('RoleView', 'page.yinYangBtn');
  await grow(player, 'YinYangMainView', 'page.upLevelBtn');
  await player.close('YinYangMainView');
  await player.tap('RoleView', 'page.runeBtn');
  await grow(player, 'RuneMainView', 'page.oneKeyBtn');
  await player.tap('RuneMainView', 'page.runeList.rendererAt(0)');
  await grow(player, 'RuneUseTipView', 'upgradeBtn');
  await player.close('RuneMainView');
  // The position in this list decides which window opens: 4 leads to JingMaiMainView, 5 to
  // TitleView, 0 to ExteriorMainView, and 2, in a later step, to GodArmsView. If the order of the
  // list changes, these numbers must change with it.
  await player.tap('RoleView', 'page.tweenListView.itemList.rendererAt(4)');
  await grow(player, 'JingMaiMainView', 'breakBtn');
  await player.close('JingMaiMainView');
  await player.tap('RoleView', 'page.tweenListView.itemList.rendererAt(5)');
  await grow(player, 'TitleView', 'page.activeBtn');
  await player.tap('TitleView', 'page.wearBtn');
  await player.visit('TitleView', 'page.lookBtn', 'TitleInfoWindow');
  await player.close('TitleView');
  await player.tap('RoleView', 'page.tweenListView.itemList.rendererAt(0)');
  await grow(player, 'ExteriorMainView', 'activationBtn');
  await player.close('ExteriorMainView');
};

/** Completes the first stages of the target plan. They unlock the diamonds. */
const plan: Step = async player => {
  await player.command('debug_round', FIFTH_ROUND);
  await player.tapOne('HomeWakeBtn');
  await player.tap('TargetPlanStackView', 'itemList.rendererAt(0).getBtn');
  await player.tap('TargetPlanStackView', 'completeBtn');
  // Waits for the new stage before the next tap on completeBtn, because the same button serves
  // each stage and the tap could otherwise still concern the first one.
  await player.until('the second stage', `classes.find('Player').in.planId === 2`);
  await player.close('GetRewardView');
  await player.tap('TargetPlanStackView', 'completeBtn');
  // Unlike the first stage, the second one opens a window of its own and asks for a confirmation.
  await player.tap('TargetStraightWindowView', 'completeBtn');
  await player.tapNamed('sureBtn');
  await player.until('the third stage', `classes.find('Player').in.planId === 3`);
  await player.close('GetRewardView');
  await player.close('TargetPlanStackView');
};

const godArms: Step = async player => {
  await give(player, GOD_SWORD, GOD_SWORD, GOD_SWORD, DIAMOND_SWORD);
  // Opens RoleView again through the menu, because the steps in between have worked from the home
  // window.
  await player.tap('HomeView', 'bottomMenuView.tabBar.rendererAt(1)');
  await player.tap('RoleView', 'page.tweenListView.itemList.rendererAt(2)');
  await player.visit('GodArmsView', 'page.collectionBtn', 'GodArmsSuitView');
  await player.visit('GodArmsView', 'page.getLinkBtn', 'GodArmsResolveWindow');
  await grow(player, 'GodArmsView', 'page.upLevelBtn');
  await player.tap('GodArmsView', 'tabBar.rendererAt(1)');
  await player.tap('GodArmsView', 'page.propBtn');
  await player.tap('GodArmsView', 'tabBar.rendererAt(2)');
  await player.tap('GodArmsView', 'page.chooseBtn');
  await player.tap('GodArmsChooseWindow', 'chooseBtn');
  await player.tap('GodArmsChooseWindow', 'sureBtn');
  await player.tap('GodArmsView', 'page.upGradeBtn');
  await player.tap('GodArmsView', 'tabBar.rendererAt(3)');
  await player.tap('GodArmsView', 'page.chooseBtn');
  await player.tap('GodArmsChooseWindow2', 'itemList.rendererAt(0)');
  await player.tap('GodArmsChooseWindow2', 'sureBtn');
  await grow(player, 'GodArmsView', 'page.composeBtn');
  await player.close('GodArmsView');
  await player.close('RoleView');
};

/** Activates four tiers of a diamond suit. Then adds a piece of jewellery to the suit, and upgrades it. */
const diamonds: Step = async player => {
  await player.tapOne('HomeDiamondView');
  for (const step of [0, 1, 2, 3]) {
    // Scrolls only before the fourth tier, at index 3, so that its button is in view for the tap.
    if (step === 3) await scrollDown(player, 'DiamondMainView', 'page.propScroller');
    await grow(player, 'DiamondMainView', `page.propDataGrp.rendererAt(${step}).activationBtn`);
  }
  await player.tap('DiamondMainView', 'tabBar.rendererAt(3)');
  await player.tap('DiamondMainView', 'page.leftList.rendererAt(0)');
  await player.tap('DiamondInlayChooseWindow', 'itemDataGrp.rendererAt(0)');
  await player.tap('ItemJewelleryTip', 'inlayBtn');
  // The same slot is tapped twice. While it's empty, it offers a choice of jewellery; once it's
  // filled, it opens the upgrade of the piece.
  await player.tap('DiamondMainView', 'page.leftList.rendererAt(0)');
  await grow(player, 'JewelleryUpgradeWindow', 'upgradeBtn');
  await player.close('JewelleryUpgradeWindow');
  await player.close('DiamondMainView');
};

const forge: Step = async player => {
  await player.tap('HomeView', 'bottomMenuView.tabBar.rendererAt(2)');
  // The index from entries selects the tab, so the first round taps tab 0 and then
  // page.intensifyBtn. In the second template, "page" is plain text of the path and not the loop
  // variable.
  for (const [page, button] of FORGE_PAGES.entries()) {
    await player.tap('ForgeView', `tabBar.rendererAt(${page})`);
    await grow(player, 'ForgeView', `page.${button}`);
  }
  await player.visit('ForgeView', 'page.masterBtn', 'CommonSuitView');
  await player.close('ForgeView');
};

/** Uses a box with hourly rewards, and dismantles useless equipment. */
const bag: Step = async player => {
  await give(player, BOX, BOX, BOX, USELESS);
  await player.tap('HomeView', 'bottomMenuView.tabBar.rendererAt(1)');
  await player.tap('RoleView', 'page.autoWearEquipBtn');
  await player.tap('RoleView', 'page.boxItem');
  await grow(player, 'ItemBowlTip', 'upLeveltn');
  await player.tapOutside();
  await player.close('RoleView');
  // The box pays by the hour, so the clock has to move before there is a reward to collect.
  await player.ask('clock?hours=1');
  await player.tapOne('HomeRewardBoxView');
  await player.tap('TreasureBowlWindowView', 'getBtn');
  await player.close('TreasureBowlWindowView');
  await player.tap('HomeView', 'bottomMenuView.tabBar.rendererAt(3)');
  await player.tap('BagView', 'page.resolveBtn');
  await player.tap('ResolveView', 'viewStack.children[0].resolveBtn');
  // The count is a number, so the negation holds only when no such item is left: 1 gives false,
  // and 0 gives true.
  await player.until('nothing useless', `!classes.find('BagItems').in.getItemNumByItemId(${USELESS})`);
  await player.close('ResolveView');
};

/** Opens the page of each suggestion for becoming stronger. The page of the posters can only be opened in this way. */
const advice: Step = async player => {
  const lines = `classes.find('UI').in.getUI('StrongView')?.strongList`;
  for (let line = 0, count = 1; line < count; line++) {
    await player.toCity();
    await player.tapIcon(ADVICE);
    // While the window isn't there yet, the optional chaining makes the whole expression
    // undefined, so the wait continues. An empty list doesn't satisfy it either.
    await player.until('advice', `${lines}.collection.length`);
    count = await player.read<number>(`${lines}.collection.length`);
    // Scrolls the line into view for the tap below, and returns the name of the window it links
    // to, which is the part of linkParam before the first colon. The position stays within the
    // scrollable range: with a line at 500, a content height of 600 and a visible height of 400,
    // it becomes 200. If the content is shorter than the window, it becomes 0.
    const page = await player.read<string>(`(list => {
      const { viewport, height } = classes.find('UI').in.getUI('StrongView').scroller;
      viewport.scrollV = Math.max(0, Math.min(list.rendererAt(${line}).y, viewport.contentHeight - height));
      return list.collection.itemAt(${line}).linkParam.split(':')[0];
    })(${lines})`);
    await player.tap('StrongView', `strongList.rendererAt(${line}).linkBtn`);
    await player.sees(page);
    if (page === 'SuitMainView') {
      await player.tap(page, 'fragmentItemList.rendererAt(0)');
      await grow(player, 'SuitFragmentTipsView', 'activateBtn');
    }
    await player.close(page);
  }
};

const lord: Step = async player => {
  await player.tapOne('LordHeadIcon');
  await player.tap('PlayerInfoWindowView', 'changeIconBtn');
  await player.tap('LordChangeHeadWindow', 'headIconList.rendererAt(1)');
  await player.tap('LordChangeHeadWindow', 'confirmChangeBtn');
  // The list counts from 0 and the icons from 1, so the entry at position 1 gives icon 2.
  await player.until('another head', `classes.find('Player').in.icon === 2`);
  await player.visit('PlayerInfoWindowView', 'changeNameBtn', 'LordChangeNameWindow');
  // The change is cancelled, and the window for the name is only visited, so the head is all that
  // this step changes.
  await player.tap('PlayerInfoWindowView', 'changeSexBtn');
  await player.tap('ChangeSexView', 'cancelBtn');
  await player.close('PlayerInfoWindowView');
};

/**
 * Awaits each step before the next, because all of them operate the same game window and depend on
 * what the previous ones have left behind.
 */
export const play: Road = async player => {
  for (const step of [
    role,
    promotion,
    talents,
    rebirth,
    ways,
    forge,
    plan,
    godArms,
    diamonds,
    bag,
    advice,
    lord,
  ])
    await step(player);
};
