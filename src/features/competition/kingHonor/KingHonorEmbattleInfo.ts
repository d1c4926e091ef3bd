import { Msg } from '#framework/messages/Msg';
import { use } from '#platform/core/classes';
import { Player } from '#player/Player';

/**
 * Numbers of the slots in a line-up. `HonorStackView` shows the first three slots as figures, and the other
 * slots as icons.
 */
export const Slot = { HERO: 0, SOLDIER: 1, WAR_SPIRIT: 2, PET: 3, PERI: 4, STOIC: 5 } as const;

const TITLES = ['king_honor_hero', 'king_honor_solider', 'king_honor_goddess'];

/** Properties that the hero and all kinds of companions have. */
export interface Member {
  readonly id?: number;
  readonly name: string;
  readonly quality: number;
  readonly level?: number;
  readonly isActive?: boolean;
  readonly effectRes?: string;
  readonly heroBustUrl?: string;
  readonly rhombusIcon?: string;
}

/** Functions that return a hero or companion by ID. The index is the number of the slot. */
const MEMBERS: readonly ((id: number, btLv: number) => Member | undefined)[] = [
  id => Player.in?.avatarTrain?.getAvatarInfo(id),
  id => use('SoldierCon')?.sysInfo.getInfoById(id),
  id => Player.in?.warSpirtCon?.getInfo(id),
  id => use('PetCon')?.petSysInfo.getPetInfoById(id),
  id => use('PeriCon')?.periSysInfo.getPeriInfoById(id),
  (id, btLv) => use('StoicCon')?.stoicSysInfo.getStoicInfoById(id)?.getStoicInfoByLevel(btLv),
];

/** Slot of a line-up. */
export class KingHonorEmbattleInfo {
  constructor(
    readonly type: number,
    /** ID of the hero or companion. 0 for an empty slot. */
    public id = 0,
    /** Level that determines the appearance of the stoic. 0 in other slots. */
    public btLv = 0,
  ) {}

  get title(): string {
    const key = TITLES[this.type];
    return key ? Msg.getContent(key) : '';
  }

  get data(): Member | undefined {
    return this.id ? MEMBERS[this.type]?.(this.id, this.btLv) : undefined;
  }
}
