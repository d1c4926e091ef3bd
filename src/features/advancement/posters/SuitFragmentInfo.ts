import { AbilityUtils } from '#data/AbilityUtils';
import { ConstD } from '#data/ConstD';
import { Item } from '#data/items';
import { type Prop, PropUtils } from '#data/PropUtils';
import { Msg } from '#framework/messages/Msg';
import { classes, use } from '#platform/core/classes';
import { holds } from '#player/growth/GrowthCom';
import { styled } from '#ui/widgets/attributes/styled';
import type { SuitFragment } from './tables';

/** `activityType` of fragments that require items. */
const OF_ITEMS = 1;
/** Quality whose frame all fragments have. */
const QUALITY = 5;
/** Style ID for the attributes of a fragment. */
const STYLE = 51;

interface Wanted {
  readonly name?: string;
  readonly isActive?: boolean;
}

const soldier = (id: number): Wanted | undefined => use('SoldierCon')?.sysInfo.getInfoById(id);
/** Functions that return the companion that a fragment requires, by the `activityType` of the fragment. */
const COMPANIONS: Readonly<Record<number, (id: number) => Wanted | undefined>> = {
  2: soldier,
  3: soldier,
  5: id => use('PetCon')?.petSysInfo.getPetInfoById(id),
  6: id => use('PeriCon')?.periSysInfo.getPeriInfoById(id),
};

/** Fragment of a poster, with its activation condition. */
export class SuitFragmentInfo {
  static readonly NO_ACTIVATE = 0;
  static readonly CAN_ACTIVATE = 1;
  static readonly ACTIVATED = 2;

  readonly name: string;
  readonly icon: string;
  readonly picture: string;
  readonly qualityIcon = ConstD.getItemQuility(QUALITY);
  readonly activityType: number;
  readonly para1: number;
  readonly para2: number;
  /** Unused in this project, but kept for extensions. */
  readonly attId: number;
  readonly props: Prop[];
  readonly ability: number;
  #isActivated = false;
  #lastText = '';

  constructor(
    readonly suitId: number,
    readonly id: number,
    row: SuitFragment,
  ) {
    this.name = row.name;
    this.icon = ConstD.getItemIcon(row.icon);
    this.picture = row.picture;
    this.activityType = row.activityType;
    this.para1 = Number(row.para1);
    this.para2 = row.para2 ?? 1;
    this.attId = row.attId;
    this.props = PropUtils.getPropsByRandomAttId(row.attId);
    this.ability = AbilityUtils.calculateAttListAbility(this.props);
  }

  get isOfItems(): boolean {
    return this.activityType === OF_ITEMS;
  }
  get showProps(): object[] {
    return styled(this.props, STYLE);
  }

  /** Returns the required item or companion, and whether the player has it. */
  getActivityObj(): Wanted | undefined {
    if (!this.isOfItems) return COMPANIONS[this.activityType]?.(this.para1);
    const item = Item.getItemObject(0, this.para1);
    return item && { name: item.name, isActive: holds(this.para1, this.para2) };
  }

  get status(): number {
    if (this.#isActivated) return SuitFragmentInfo.ACTIVATED;
    return this.getActivityObj()?.isActive ? SuitFragmentInfo.CAN_ACTIVATE : SuitFragmentInfo.NO_ACTIVATE;
  }
  /** Activates the fragment permanently. */
  activate(): void {
    this.#isActivated = true;
  }

  /** Returns the text with the activation condition. If there is no required object, returns the last text. */
  conditionTxt(wanted = this.getActivityObj()): string {
    if (wanted) this.#lastText = Msg.getPHE(`poster_suit_active_type_${this.activityType}`, wanted.name);
    return this.#lastText;
  }
}

classes.register('com.SuitFragmentInfo', SuitFragmentInfo);
