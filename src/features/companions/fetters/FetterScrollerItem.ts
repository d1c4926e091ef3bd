/*
 * Shows one group of bonds as a grid with a title, or an empty state. `update` sorts the bonds
 * that the main window supplies and pads the grid to full rows. A tap on a cell opens the upgrade
 * window for that bond. Later events don't run `update`: `command` finds the bonds they concern
 * and refreshes those in the list.
 */
import { inOrder } from '#data/Claims';
import * as Events from '#framework/events';
import { Msg } from '#framework/messages/Msg';
import type { EventCode } from '#platform/core/App';
import { classes } from '#platform/core/classes';
import type { Heard } from '#platform/core/heard';
import type { DisplayEvent } from '#platform/engine/events';
import type { ItemTap } from '#platform/kit/List';
import { findSkin, type PartsOf } from '#platform/kit/skin';
import { ItemView } from '#ui/ItemView';
import { UI } from '#ui/UI';
import { PeriCon } from '../peris/PeriCon';
import { PetCon } from '../pets/PetCon';
import { SoldierCon } from '../soldiers/SoldierCon';
import { FetterCon } from './FetterCon';
import type { FetterInfo, Partner } from './FetterInfo';
import type { FetterScrollerItemSkin } from './skins';

/**
 * The positions have to match the order of the groups in `FetterMainView`: 0 is active, 1 is
 * inactive.
 */
const TITLES = ['fetter_actived', 'fetter_not_actived'];
const COLUMNS = 4;

/**
 * The controller is read at the time of the call, so a lookup gives undefined while there is none.
 */
const petOf = (id: number) => PetCon.in?.petSysInfo.getPetInfoById(id);
const soldierOf = (id: number) => SoldierCon.in?.sysInfo.getInfoById(id);
const periOf = (id: number) => PeriCon.in?.periSysInfo.getPeriInfoById(id);

/**
 * Functions that return a companion by its ID. The key is the event that is raised when a companion of this kind is
 * activated or gets a star.
 */
const PARTNERS_BY_EVENT: Partial<Record<EventCode, (id: number) => Partner | undefined>> = {
  [Events.petActivated]: petOf,
  [Events.petStarred]: petOf,
  [Events.soldierActivated]: soldierOf,
  [Events.soldierStarred]: soldierOf,
  [Events.periActivated]: periOf,
  [Events.periStarred]: periOf,
};

export interface FetterScrollerItem extends PartsOf<typeof FetterScrollerItemSkin> {}

/** Section of `FetterMainView`. The window has one section for active bonds, and one for inactive bonds. */
export class FetterScrollerItem extends ItemView<FetterInfo[]> {
  override commands = [
    Events.chainStarred,
    Events.chainBroken,
    Events.petActivated,
    Events.petStarred,
    Events.soldierActivated,
    Events.soldierStarred,
    Events.periActivated,
    Events.periStarred,
  ];

  protected override defaultSkin() {
    return findSkin('FetterScrollerItemSkin');
  }

  protected override initUI(): void {
    this.dataList.itemRenderer = 'FetterItem';
  }

  protected override addUI(): void {
    super.addUI();
    this.addL(this.dataList, 'itemTap', ({ data }: DisplayEvent<ItemTap<FetterInfo>>) =>
      UI.in.openUI('FetterUpgradeWindow', data.item),
    );
  }

  override update(): void {
    const chains = this.data;
    if (!chains) return;
    this.invalidateState();
    // Rounds up to whole rows: 5 bonds give 8 places, 8 give 8, and none give 0.
    this.dataList.places = COLUMNS * Math.ceil(chains.length / COLUMNS);
    // Sorts a copy, so the array from the window keeps its order. Bonds that can be activated come
    // first, then higher qualities, then lower IDs.
    this.dataList.collection = chains.toSorted(
      inOrder(
        ({ canActive }) => (canActive ? 0 : 1),
        ({ color }) => -color,
        ({ id }) => id,
      ),
    );
    const title = TITLES[this.itemIndex];
    this.titleTxt.text = title ? Msg.getPHE(title) : '';
  }

  protected override getCurrentState(): string {
    return this.data?.length ? 'not_empty' : 'empty';
  }

  override command(...[code, event]: Heard<this>): void {
    const chains = FetterCon.in?.get_sysInfo();
    const partnerOf = PARTNERS_BY_EVENT[code];
    // The event decides what the IDs mean. For an event in the table they are companions, and one
    // companion can belong to several bonds through its activation item. For the other two events
    // they are bonds.
    const chainsOf = (id: number) =>
      partnerOf ? chains?.getInfoArrByItemId(partnerOf(id)?.activationItem ?? 0) : chains?.getInfoById(id);
    const changed = event.idArr.flatMap(id => chainsOf(id) ?? []);
    for (const chain of changed) this.dataList.collection?.refreshItem(chain);
  }
}

classes.register('FetterScrollerItem', FetterScrollerItem);
