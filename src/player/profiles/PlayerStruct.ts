import { classes, use } from '#platform/core/classes';
import type { Struct } from '#platform/core/remote/calls';
import { Player } from '../Player';
import { PlayerSummary, type Summary } from './PlayerSummary';

type Profile = Partial<Struct<'PlayerStruct'>>;

const NONE = {};

/**
 * Full profile of another player with equipment and companions. The figures of companions are taken from the
 * records of the player on this device.
 */
export class PlayerStruct extends PlayerSummary {
  serverData: Profile;

  constructor(data?: Profile | null) {
    super();
    this.serverData = data ?? {};
  }

  setData(data?: Profile | null): void {
    this.serverData = data ?? {};
  }

  /** The player's summary. Created if it is missing, because its fields can be set. */
  get master(): Summary {
    this.serverData.master ??= {} as Struct<'PlayerInfo'>;
    return this.serverData.master;
  }

  override get summary(): Summary {
    return this.master;
  }

  get avatarInfo() {
    return this.serverData.avatar;
  }
  get avatarId(): number | undefined {
    return this.avatarInfo?.id;
  }
  /** Unused in this project, but kept for extensions. */
  get avatarHeroCfg(): object {
    return Player.in?.avatarTrain?.getAvatarInfo(this.avatarId ?? 0)?.heroCfg ?? NONE;
  }

  get soldierInfo() {
    return this.serverData.soldier;
  }
  get soldierId(): number | undefined {
    return this.soldierInfo?.id;
  }
  /** Unused in this project, but kept for extensions. */
  get soldierFashionId(): number | undefined {
    return this.soldierInfo?.fashionId;
  }
  /** Unused in this project, but kept for extensions. */
  get soldierHeroCfg(): object {
    return use('SoldierCon')?.sysInfo.getInfoById(this.soldierId ?? 0)?.heroCfg ?? NONE;
  }

  get petInfo() {
    return this.serverData.pet;
  }
  get petId(): number | undefined {
    return this.petInfo?.id;
  }
  /** Unused in this project, but kept for extensions. */
  get petHeroCfg(): object {
    return use('PetCon')?.petSysInfo.getPetInfoById(this.petId ?? 0)?.heroCfg ?? NONE;
  }

  get periInfo() {
    return this.serverData.peri;
  }
  get periId(): number | undefined {
    return this.periInfo?.id;
  }
  /** Unused in this project, but kept for extensions. */
  get periHeroCfg(): object {
    return use('PeriCon')?.periSysInfo.getPeriInfoById(this.periId ?? 0)?.heroCfg ?? NONE;
  }

  get stoicInfo() {
    return this.serverData.stoic;
  }
  get stoicId(): number | undefined {
    return this.stoicInfo?.id;
  }
  /** Unused in this project, but kept for extensions. */
  get stoicImgId(): number | undefined {
    return this.stoicInfo?.imgId;
  }
  /** Unused in this project, but kept for extensions. */
  get stoicHeroCfg(): object {
    return use('StoicCon')?.stoicSysInfo.getStoicInfoById(this.stoicId ?? 0)?.heroCfg ?? NONE;
  }

  get warSpiritStruct() {
    return this.serverData.warSpirit;
  }
  get warSpiritId(): number {
    return this.warSpiritStruct?.id || 0;
  }

  get spiritStruct() {
    return this.serverData.spirit;
  }

  // Profiles contain no goddess. Unused in this project, but kept for extensions.
  readonly goddessId = undefined;
  readonly goddessInfo = undefined;
}

classes.register('com.PlayerStruct', PlayerStruct);
