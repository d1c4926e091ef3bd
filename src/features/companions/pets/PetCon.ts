/*
 * Connects the pet records with the server, the red points and the heroes. Request methods check
 * locally what they can, then call `owner.hall`. Later the matching `on…` handler writes the
 * accepted state into the `PetInfo` and refreshes the red points. A changed record calls back
 * through `updatePetPropById`, which exchanges that pet's attributes on the heroes, while
 * `onPropsAdd` supplies those of all pets.
 */
import { Feature } from '#data/features';
import type { Prop } from '#data/PropUtils';
import { isRefused, refuses } from '#framework/prompts/refusals';
import { classes } from '#platform/core/classes';
import type { Handles, Struct } from '#platform/core/remote/calls';
import { GivenAtts } from '#player/growth/GivenAtts';
import { GrowthCom, holds } from '#player/growth/GrowthCom';
import type { RedCheck } from '#player/PlayerCom';
import { CommonUtils } from '#ui/CommonUtils';
import { UI } from '#ui/UI';
import type { petCalls } from './calls';
import type { PetInfo } from './PetInfo';
import { PetSysInfo } from './PetSysInfo';

/** Codes of red points. */
export const Red = {
  LEVEL_ICON: 70_100,
  ACTIVATE: 70_101,
  RAISE: 70_102,
  BATTLE: 70_103,
  STAR_ICON: 70_200,
  STAR: 70_201,
} as const;

type PetState = Struct<'PetState'>;

interface PetAtts {
  readonly levelAtts: Prop[];
  readonly starAtts: Prop[];
}

/** The player's pets. The records only change when the server answers. */
export class PetCon extends GrowthCom implements Handles<typeof petCalls> {
  static in: PetCon | undefined;

  protected override readonly funcId = Feature.PETS;
  /**
   * The arrow functions delay the lookup of the `checkCan…` fields. Those are initialised further
   * down, so naming them directly here would store `undefined`.
   */
  protected override readonly redChecks: readonly RedCheck[] = [
    [Red.ACTIVATE, id => this.checkCanActivateById(id)],
    [Red.RAISE, id => this.checkCanUpLevelById(id)],
    [Red.STAR, id => this.checkCanUpStarById(id)],
    [Red.BATTLE, id => this.checkCanUpBattleById(id)],
  ];
  /**
   * `{0}` is the pet's ID and `{1}` the index of the attribute, as in `PetC_id_1_lv_0`. Separate
   * patterns keep level and star attributes from overwriting each other.
   */
  private readonly _petAtt = new GivenAtts<PetAtts>(this, {
    levelAtts: 'PetC_id_{0}_lv_{1}',
    starAtts: 'PetC_id_{0}_star_{1}',
  });
  /**
   * Must stay below `_petAtt`, because fields are initialised in order.
   */
  protected override readonly given = [this._petAtt];
  #petSysInfo: PetSysInfo | undefined;

  get petSysInfo(): PetSysInfo {
    return (this.#petSysInfo ??= new PetSysInfo());
  }

  checkCanActivateById = (id: number) => !!this.#pet(id)?.canActivate();
  checkCanUpLevelById = (id: number) => !!this.#pet(id)?.canUpLevel();
  checkCanUpStarById = (id: number) => !!this.#pet(id)?.canUpStar();
  checkCanUpBattleById = (id: number) => !!this.#pet(id)?.canUpBattle();

  /**
   * Gives `undefined` for an ID without a record. Callers rely on this to ignore states of unknown
   * pets.
   */
  #pet(id: number): PetInfo | undefined {
    return this.petSysInfo.getPetInfoById(id);
  }

  // Requests to the server

  petActive(id: number): void {
    const pet = this.isOpen() && this.#pet(id);
    if (!pet || pet.isActive) return;
    const { activationItem, activationItemNum } = pet;
    // Pairs a condition with the message to show. If the item is missing, the player sees the
    // message and then the window for buying it.
    if (refuses([!holds(activationItem, activationItemNum), 'common_material_num_not_enough'])) {
      UI.in.openUI('BuyMaterialWindow', { item: CommonUtils.getCostItem(activationItem) });
    } else this.owner.hall.petActive(id);
  }

  petLvUp(id: number, autoBuy = false, hideMaterial = false): void {
    const level = this.#toFeed(id)?.levelInfo;
    if (!level) return;
    const asking = { key: 'petLvUp', action: 'pet_up_level_desc', autoBuy, hideMaterial };
    this.pay(
      () => level.price,
      asking,
      buys => this.owner.hall.petLvUp(id, buys),
    );
  }

  petLvUpAll(id: number, autoBuy = false, hideMaterial = false): void {
    const level = this.#toFeed(id)?.levelInfo;
    if (!level) return;
    const asking = { key: 'petLvUpAll', action: 'pet_up_level_desc', autoBuy, hideMaterial };
    // The price of one feeding decides whether the request can go out at once. `restPrice`, the
    // cost up to the next level, is what the player is offered to buy otherwise. `buys` arrives as
    // 1 when missing material is to be bought, else 0.
    this.payAll(
      level.price,
      () => level.restPrice,
      asking,
      buys => this.owner.hall.petLvUpAll(id, buys),
    );
  }

  /**
   * Shared check of both feeding requests. Shows why an inactive or fully grown pet can't be fed,
   * but says nothing about an unknown ID.
   */
  #toFeed(id: number): PetInfo | undefined {
    const pet = this.isOpen() && this.#pet(id);
    if (!pet) return undefined;
    return refuses([!pet.isActive, 'pet_no_active'], [pet.levelInfo.isFullLevel, 'common_max_lv'])
      ? undefined
      : pet;
  }

  petStarUpAll(id: number): void {
    const pet = this.isOpen() && this.#pet(id);
    if (!pet || refuses([!pet.isActive, 'pet_no_active'], [pet.starInfo.isFullStar, 'pet_full_star'])) return;
    const { price, restPrice } = pet.starInfo;
    // Stars have no automatic purchase: the request takes only the ID, so the callback ignores its
    // argument.
    this.payAll(price, restPrice, { key: 'petStarUpAll' }, () => this.owner.hall.petStarUpAll(id));
  }

  reqBattlePet(id: number): void {
    if (this.isOpen() && this.#pet(id)) this.owner.hall.reqBattlePet(id);
  }

  // Answers of the server

  onLoadPetInfo(pets: readonly PetState[]): void {
    for (const { petId, petLv, exp, star, starExp } of pets) {
      const pet = this.#pet(petId);
      pet?.levelInfo.setLevelAndExp(petLv, exp);
      pet?.starInfo.setLevelAndExp(star, starExp);
    }
    // Comes after the loop, so that loading raises no level or star event for single pets. The
    // heroes are then refreshed once for all of them.
    this.petSysInfo.set_isInitFinished(true);
    this.refreshAllHero();
    this.triggerRedTip();
  }

  onPetActive(ret: number, { petId, petLv, exp, star }: PetState): void {
    if (isRefused(ret)) return;
    const pet = this.#pet(petId);
    if (!pet) return;
    // Activation already moves level and stars to 1. The server's values follow, so they are the
    // ones that remain.
    pet.set_isActive(true);
    pet.levelInfo.setLevelAndExp(petLv, exp);
    pet.starInfo.setLevelAndExp(star);
    this.triggerRedTip();
  }

  onPetLvUp(ret: number, { petId, petLv, exp }: PetState): void {
    if (isRefused(ret)) return;
    this.#pet(petId)?.levelInfo.setLevelAndExp(petLv, exp);
    this.triggerRedTip();
  }

  onPetStarUp(ret: number, { petId, star, starExp }: PetState): void {
    if (isRefused(ret)) return;
    this.#pet(petId)?.starInfo.setLevelAndExp(star, starExp);
    this.triggerRedTip();
  }

  onBattlePet(ret: number, petId: number): void {
    if (isRefused(ret)) return;
    // Also raises `petSent`. The red points follow because a pet that is in battle can't be sent
    // there again.
    this.petSysInfo.set_upPetId(petId);
    this.triggerRedTip();
  }

  // Attributes of the heroes

  override onPropsAdd(): void {
    for (const pet of this.petSysInfo.petInfoArr) this._petAtt.keep(this.#attsOf(pet), pet.id);
  }

  updatePetPropById(id: number): void {
    this._petAtt.replace(this.#attsOf(this.#pet(id)), id);
  }

  /**
   * `undefined` means no attributes. A closed feature thus clears the slots through the same path
   * that normally fills them.
   */
  #attsOf(pet: PetInfo | undefined): PetAtts | undefined {
    if (!pet || !this.isOpen(false)) return undefined;
    return { levelAtts: pet.levelInfo.curAtts, starAtts: pet.starInfo.curAtts };
  }
}

classes.register('com.PetCon', PetCon);
