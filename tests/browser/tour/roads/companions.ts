/*
 * Drives one simulated player through eight companion systems, one after the other. Each step
 * enters through the bottom menu of `HomeView`, carries out upgrades in the windows it opens, and
 * closes them so that the next step can reach the menu again. `grow` does most of the checking: it
 * taps a button and waits until the player's total power rises. Steps that need particular items
 * add them first with `give` or a test command.
 */
import { give, grow } from '../growth';
import type { Road } from '../Road';
import type { Tourist } from '../Tourist';

type Step = (player: Tourist) => Promise<void>;

const PETS = 'PetMainView';
const PERIS = 'PeriMainView';
const STOICS = 'StoicMainView';
const SOLDIERS = 'SoldierMainView';
/**
 * The spirits share this window with the wanted orders, which the road for bosses opens from the
 * home city. Here it is opened from `RoleView`.
 */
const SPIRITS = 'WantedOrderMainView';
/**
 * ID of a game feature, passed to `tapIcon`, unlike the window names around it.
 */
const FETTERS = 1993;
const WAR_SPIRITS = 'WarSpiritMainView';
/** Item IDs of spirit equipment of the lowest grade, one for each slot. */
const SPIRIT_PIECES = [7211, 7221, 7231, 7241, 7251];
/** Item IDs of soul seals of the lowest grade, one for each slot. */
const SEALS = [7311, 7321, 7331, 7341, 7351, 7361];
const TALISMANS = [3304, 3313];

/**
 * Opens the shared entry window for pets (`place` 0), peris (1) and stoics (2). Returns without
 * waiting for the chosen window, because the next tap or `grow` waits for its own control.
 */
const helper = async (player: Tourist, place: number) => {
  await player.tap('HomeView', 'bottomMenuView.tabBar.rendererAt(4)');
  await player.tap('AssitBattleEntryView', `tabBar.rendererAt(${place})`);
};
/**
 * Paths that begin with `page.` are looked up in the tab that is currently selected, so the tab
 * has to be switched before its buttons are used.
 */
const page = (player: Tourist, window: string, place: number) =>
  player.tap(window, `tabBar.rendererAt(${place})`);

/**
 * The activation passes the path of a text, so the gain must match exactly: with a power of 1000
 * and the text "+120", `grow` waits for 1120. The later upgrades accept any rise.
 */
const pets: Step = async player => {
  await helper(player, 0);
  await grow(player, PETS, 'page.activateBtn', 'page.activatePowerTxt');
  await player.tap('ShareView', 'hintTxt');
  await grow(player, PETS, 'page.autoUpLevelBtn');
  await player.visit(PETS, 'page.lookBtn', 'PetMainPropInfoWindow');
  await page(player, PETS, 1);
  await grow(player, PETS, 'page.upStarBtn');
  await player.close(PETS);
};

/**
 * Item ID. `give` adds only one piece per ID, so `peris` calls the `addItem` command itself to get
 * 500.
 */
const INSIGHT = 131;
/**
 * Evaluated anew in the page on each read. It has no optional chaining, so the peri window must be
 * open on the tab that has `selected`.
 */
const HAS_STARS = `classes.find('UI').in.getUI('${PERIS}').page.selected.isOpen`;

const peris: Step = async player => {
  await helper(player, 1);
  await grow(player, PERIS, 'page.activateBtn', 'page.activatePowerTxt');
  await player.tap('ShareView', 'hintTxt');
  await grow(player, PERIS, 'page.autoUpLevelBtn');
  await player.visit(PERIS, 'page.lookBtn', 'PeriMainPropInfoWindow');
  await player.tap(PERIS, 'page.battleBtn');
  await page(player, PERIS, 1);
  // Raises the boundary (rank) of a peri until the peri can get stars.
  await player.command('addItem', 0, INSIGHT, 500);
  // Each round waits for the power to rise before the flag is read again. If the peri can already
  // get stars, no upgrade is made.
  while (!(await player.read<boolean>(HAS_STARS))) await grow(player, PERIS, 'page.upLevelBtn');
  await player.visit(PERIS, 'page.slotList.rendererAt(0)', 'PeriBoundarySlotInfoView');
  await page(player, PERIS, 0);
  // Only opens the window for stars, so this is a plain tap. The power rises with the button of
  // the same name in that window.
  await player.tap(PERIS, 'page.upStarBtn');
  await grow(player, 'PeriUpStarWindowView', 'upStarBtn');
  await player.close('PeriUpStarWindowView');
  await player.close(PERIS);
};

const stoics: Step = async player => {
  await helper(player, 2);
  await grow(player, STOICS, 'page.autoUpLevelBtn');
  await player.visit(STOICS, 'page.lookBtn', 'StoicMainPropInfoWindow');
  await page(player, STOICS, 1);
  await player.tap(STOICS, 'page.enchantBtn');
  // The stoic's first star takes 36 enchantments. It unlocks the strengthening of the stoic.
  for (let times = 0; times < 36; times += 5) {
    // `times` takes the values 0, 5, ... 35, which makes 8 rounds. At five enchantments per tap
    // that is 40, because 7 rounds would stop at 35, one short of the star.
    await player.tap('StoicEnchantWindowView', 'enchantFiveBtn');
    await player.tap('StoicEnchantWindowView', 'exchangeBtn');
  }
  await player.close('StoicEnchantWindowView');
  await player.tap(STOICS, 'page.strenthenBtn');
  await grow(player, 'StoicStrengthenWindow', 'upLevelBtn');
  await player.close('StoicStrengthenWindow');
  await player.close(STOICS);
};

const soldiers: Step = async player => {
  await player.tap('HomeView', 'bottomMenuView.tabBar.rendererAt(5)');
  await player.tap(SOLDIERS, 'page.tweenListView.itemList.rendererAt(2)');
  await grow(player, SOLDIERS, 'page.activateBtn', 'page.activatePowerTxt');
  await player.tap('ShareView', 'hintTxt');
  await grow(player, SOLDIERS, 'page.autoUpLevelBtn');
  await player.tap(SOLDIERS, 'page.lookBtn');
  await player.sees('CommonPropView');
  await player.tapOutside();
  await player.visit(SOLDIERS, 'page.skillBtn', 'SoldierSkillWindowView');
  await player.tap(SOLDIERS, 'page.upStarBtn');
  await grow(player, 'SoldierUpStarWindowView', 'upStarBtn');
  await player.close('SoldierUpStarWindowView');
  await player.tap(SOLDIERS, 'page.showBtn');
  await grow(player, 'SoldierExteriorView', 'page.activationBtn', 'page.addNumTxt');
  await player.close('SoldierExteriorView');
  await player.tap(SOLDIERS, 'page.battleBtn');
  await page(player, SOLDIERS, 1);
  await grow(player, SOLDIERS, 'page.upLevelBtn');
  await player.close(SOLDIERS);
};

const warSpirits: Step = async player => {
  // The seals must be in the bag before `page.oneKeyBtn` is tapped on tab 1, where `grow` expects
  // equipping them to raise the power.
  await give(player, ...SEALS);
  await player.tap('HomeView', 'bottomMenuView.tabBar.rendererAt(6)');
  await grow(player, WAR_SPIRITS, 'page.activeBtn');
  await grow(player, WAR_SPIRITS, 'page.upLevelBtn');
  await player.tap(WAR_SPIRITS, 'page.battleBtn');
  await page(player, WAR_SPIRITS, 3);
  await grow(player, WAR_SPIRITS, 'page.activationBtn');
  await page(player, WAR_SPIRITS, 1);
  await grow(player, WAR_SPIRITS, 'page.oneKeyBtn');
  // The window has selected one of the equipped seals. Raises the level of this seal.
  await grow(player, WAR_SPIRITS, 'page.lvBtn');
  await player.tap(WAR_SPIRITS, 'page.suitGrp');
  await player.sees('SoulSuitTip');
  await player.tapOutside();
  await player.close(WAR_SPIRITS);
};

const talismans: Step = async player => {
  await give(player, ...TALISMANS);
  await player.tap('HomeView', 'bottomMenuView.tabBar.rendererAt(1)');
  await player.tap('RoleView', 'page.tweenListView.itemList.rendererAt(3)');
  await player.tap('TalismanMainView', 'page.bagList.rendererAt(0)');
  await player.tap('TalismanInfoTipView', 'equipBtn');
  await page(player, 'TalismanMainView', 2);
  await grow(player, 'TalismanMainView', 'page.upgradeBtn');
  await player.tap('TalismanMainView', 'page.soulBtn');
  await grow(player, 'TalismanSoulView', 'levelBtn');
  await player.close('TalismanSoulView');
  await page(player, 'TalismanMainView', 3);
  await player.tap('TalismanMainView', 'page.itemList.rendererAt(0)');
  await player.tap('TalismanLockTipView', 'lockBtn');
  await page(player, 'TalismanMainView', 1);
  await player.tap('TalismanMainView', 'page.tenGeneralBtn');
  await player.sees('SeekTalismanRewardView');
  await player.close('SeekTalismanRewardView');
  // `TalismanMainView` was opened from `RoleView`, so the windows are closed in reverse order.
  await player.close('TalismanMainView');
  await player.close('RoleView');
};

/** Puts equipment on a spirit, upgrades the spirit, and unlocks an exterior. */
const spirits: Step = async player => {
  // Has to come before `page.autoWearEquipBtn`, since `grow` waits for the power to rise from what
  // is put on.
  await give(player, ...SPIRIT_PIECES);
  await player.tap('HomeView', 'bottomMenuView.tabBar.rendererAt(1)');
  await grow(player, 'RoleView', 'page.autoWearEquipBtn');
  await player.tap('RoleView', 'page.tweenListView.itemList.rendererAt(1)');
  await player.tap(SPIRITS, 'page.deformBtn');
  await grow(player, SPIRITS, 'page.sView.upGradeBtn');
  await player.tap(SPIRITS, 'page.showBtn');
  await grow(player, 'SpiritExteriorView', 'activationBtn', 'addNumTxt');
  await player.close('SpiritExteriorView');
  await player.close(SPIRITS);
  await player.close('RoleView');
};

/** Activates a companion bond, and raises its level and its stars. */
const fetters: Step = async player => {
  await player.tap('HomeView', 'bottomMenuView.tabBar.rendererAt(0)');
  await player.tapIcon(FETTERS);
  await player.tap('FetterMainView', 'dataGrp.rendererAt(1).dataList.rendererAt(0)');
  await grow(player, 'FetterUpgradeWindow', 'activateBtn');
  // `inWindow` turns this path into `viewStack?.children[0]?.upLevelBtn`, so an index in brackets
  // works as well as `rendererAt`.
  await grow(player, 'FetterUpgradeWindow', 'viewStack.children[0].upLevelBtn');
  await player.tap('FetterUpgradeWindow', 'upStarBtn');
  await grow(player, 'FetterUpstarWindow', 'upStarBtn', 'upPowerTxt');
  await player.close('FetterUpstarWindow');
  await player.visit('FetterUpgradeWindow', 'lookBtn', 'FetterInfoTips');
  await player.close('FetterUpgradeWindow');
  await player.visit('FetterMainView', 'shopBtn', 'ShopFetterView');
  await player.close('FetterMainView');
};

/**
 * Runs the steps strictly in sequence. They share one page and one power value, so a parallel step
 * could cover another's buttons or distort the gain that `grow` measures.
 */
export const play: Road = async player => {
  for (const step of [pets, peris, stoics, soldiers, warSpirits, talismans, spirits, fetters])
    await step(player);
};
