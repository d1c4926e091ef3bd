/*
 * Connects the bonds with the server, the heroes and the red points. Requests check the conditions
 * first and show a message if one fails; costs go through the payment helpers. Answers change the
 * bond records in `FetterSysInfo`, which raise the events, and then the red points are refreshed.
 * The attributes of a bond reach the heroes through `GivenAtts`, in separate slots for each
 * source.
 */
import type { Prop } from '#data/PropUtils';
import { Prompt } from '#framework/prompts/Prompt';
import { isRefused, refuses } from '#framework/prompts/refusals';
import { classes } from '#platform/core/classes';
import type { Handles, Struct } from '#platform/core/remote/calls';
import { GivenAtts } from '#player/growth/GivenAtts';
import { GrowthCom } from '#player/growth/GrowthCom';
import type { Hero } from '#player/HeroCom';
import type { RedCheck } from '#player/PlayerCom';
import { pay } from '#ui/common/pay';
import { RedManager } from '#ui/red/RedManager';
import { PetCon, Red as PetRed } from '../pets/PetCon';
import { SoldierCon, Red as SoldierRed } from '../soldiers/SoldierCon';
import type { fetterCalls } from './calls';
import type { FetterInfo, Partner } from './FetterInfo';
import { FetterSysInfo } from './FetterSysInfo';

/** ID of the game feature for bonds. */
export const FETTERS = 1993;

/** Codes of red points. */
export const Red = {
  ALL: 14_200,
  QUALITY: 14_201,
  CHAIN: 14_202,
  NORMAL: 14_203,
  SPECIAL: 14_204,
  BREAK: 14_205,
  STAR: 14_206,
  ACTIVATE: 14_207,
} as const;

/**
 * Attributes of one bond, split by source. The keys match the slot patterns given to `GivenAtts`,
 * so a new source needs both a list here and a pattern there.
 */
interface FetterAtts {
  readonly actAtts: Prop[];
  readonly nLvAtts: Prop[];
  readonly sLvAtts: Prop[];
  readonly starAtts: Prop[];
  readonly breakAtts: Prop[];
}

/**
 * Getters of `FetterInfo` that `#can` may read by name.
 */
type Check = 'canActive' | 'canNormalUp' | 'canSpecialUp' | 'canBreak' | 'canStar';

/** Red points of soldiers and pets. A soldier or pet also has a red point while one of its bonds has one. */
const MEMBERS: readonly (readonly [code: number, of: (id: number) => Partner | undefined])[] = [
  [SoldierRed.LEVEL_ICON, id => SoldierCon.in?.sysInfo.getInfoById(id)],
  [PetRed.LEVEL_ICON, id => PetCon.in?.petSysInfo.getPetInfoById(id)],
];

/**
 * The player's bonds. A bond is a group of companions that gives attributes. Create this component after those of
 * soldiers, pets and peris.
 */
export class FetterCon extends GrowthCom implements Handles<typeof fetterCalls> {
  static in: FetterCon | undefined;

  protected override readonly funcId = FETTERS;
  /**
   * The arrow functions are needed: `checkCanActivate` and the other checks are fields initialised
   * further down, so a direct reference here would be undefined.
   */
  protected override readonly redChecks: readonly RedCheck[] = [
    [Red.ACTIVATE, (...keys) => this.checkCanActivate(...keys)],
    [Red.NORMAL, (...keys) => this.checkCanNormalUp(...keys)],
    [Red.SPECIAL, (...keys) => this.checkCanSpecialUp(...keys)],
    [Red.BREAK, (...keys) => this.checkCanBreak(...keys)],
    [Red.STAR, (...keys) => this.checkCanStar(...keys)],
  ];
  /**
   * `{0}` is the ID of the bond and `{1}` the place of the attribute in its list: the first star
   * attribute of bond 1 goes to `Fet_id_1_star_0`.
   */
  readonly #fetterAtt = new GivenAtts<FetterAtts>(this, {
    actAtts: 'Fet_id_{0}_act_{1}',
    nLvAtts: 'Fet_id_{0}_nLv_{1}',
    sLvAtts: 'Fet_id_{0}_sLv_{1}',
    starAtts: 'Fet_id_{0}_star_{1}',
    breakAtts: 'Fet_id_{0}_b_{1}',
  });
  /**
   * Must stay below `#fetterAtt`, since fields are initialised from top to bottom.
   */
  protected override readonly given = [this.#fetterAtt];
  #sysInfo: FetterSysInfo | undefined;

  get_sysInfo(): FetterSysInfo {
    // Built on first use and then kept, because it holds the state of the bonds.
    return (this.#sysInfo ??= new FetterSysInfo());
  }

  #chain(id: number): FetterInfo | undefined {
    return this.get_sysInfo().getInfoById(id);
  }

  override onCreate(): void {
    this.#linkRedPoints();
    super.onCreate();
  }

  // Checks for the red points. `keys` are the quality and the ID of a bond.

  checkCanActivate = (...keys: unknown[]) => this.#can('canActive', keys);
  checkCanNormalUp = (...keys: unknown[]) => this.#can('canNormalUp', keys);
  checkCanSpecialUp = (...keys: unknown[]) => this.#can('canSpecialUp', keys);
  checkCanBreak = (...keys: unknown[]) => this.#can('canBreak', keys);
  checkCanStar = (...keys: unknown[]) => this.#can('canStar', keys);

  #can(flag: Check, [, chainId]: readonly unknown[]): boolean {
    // Only the second key, the ID, is used; the quality is skipped. An unknown ID gives false.
    return !!this.#chain(Number(chainId))?.[flag];
  }

  /**
   * Hangs the red point of each bond below those of its soldiers and pets. It needs
   * `SoldierCon.in` and `PetCon.in`, since a companion that isn't found is skipped.
   */
  #linkRedPoints(): void {
    for (const [code, of] of MEMBERS) {
      const nodes = RedManager.getNode(code);
      // Only a map, with the companion IDs as keys, can be walked here.
      if (!(nodes instanceof Map)) continue;
      for (const [id, node] of nodes) {
        if (node instanceof Map) continue;
        const member = of(Number(id));
        if (!member) continue;
        // Bonds are found by the member's activation item, not by its ID, as in `bondsOf`.
        for (const chain of this.get_sysInfo().getInfoArrByItemId(member.activationItem)) {
          const own = RedManager.getNode(Red.CHAIN, chain.redKeys);
          if (own && !(own instanceof Map)) node.addChild(own);
        }
      }
    }
  }

  // Requests to the server

  reqActiveChain(id: number): void {
    // An unknown ID counts as not activatable and gives the same message.
    if (!this.isOpen() || refuses([!this.#chain(id)?.canActive, 'fetter_can_not_activate'])) return;
    this.owner.hall.reqActiveChain(id);
  }

  /** Returns the bond if it is active. Otherwise shows a message and returns undefined. */
  #active(id: number): FetterInfo | undefined {
    const chain = this.isOpen() && this.#chain(id);
    return chain && !refuses([!chain.get_isActive(), 'fetter_not_actived']) ? chain : undefined;
  }

  reqLvUpChain(id: number): void {
    const chain = this.#active(id);
    if (!chain) return;
    const level = chain.get_nLvInfo();
    if (refuses([level.get_isFullLevel(), 'common_max_lv'])) return;
    const stars = chain.get_starInfo().get_sLevel();
    // The player's level is checked before the stars, so only one message appears if both are too
    // low. The star message names the next star: a bond with 1 star reports 2.
    if (level.get_roleLv() > this.owner.level) Prompt.msgId('fetter_normal_limit_1', level.get_roleLv());
    else if (level.get_star() > stars) Prompt.msgId('fetter_normal_limit_2', chain.name, stars + 1);
    else {
      pay(
        this,
        { itemArr: level.get_consumeItem(), currencyArr: level.get_consumeMoney() },
        { key: 'reqLvUpChain', action: 'fetter_normal' },
        () => this.owner.hall.reqLvUpChain(id),
      );
    }
  }

  reqGradeUpChain(id: number, count = 1): void {
    const level = this.#active(id)?.get_sLvInfo();
    if (!level || refuses([level.get_isFullLevel(), 'common_max_lv'])) return;
    // `count` is the number of items to spend, not of levels to gain. The answer brings the
    // experience, from which the levels follow.
    const price = { itemId: level.get_consumeItem(), num: count };
    this.pay(price, { key: 'reqGradeUpChain', action: 'fetter_special' }, () =>
      this.owner.hall.reqGradeUpChain(id, count),
    );
  }

  reqBreakChain(id: number): void {
    // Undefined also for a bond without breakthroughs; the request then ends without a message.
    const level = this.#active(id)?.get_breakInfo();
    if (!level || refuses([level.get_isFullLevel(), 'common_max_lv'])) return;
    const price = { itemId: level.get_consumeItem(), num: level.get_consumeNumber() };
    this.pay(price, { key: 'reqBreakChain', action: 'fetter_break' }, () =>
      this.owner.hall.reqBreakChain(id),
    );
  }

  reqStarUpChain(id: number): void {
    const chain = this.#active(id);
    if (!chain || refuses([chain.get_starInfo().get_isFullLevel(), 'common_max_lv'])) return;
    // The message names the stars that every member needs: 4 for a bond with 3.
    if (chain.allowsStar) this.owner.hall.reqStarUpChain(id);
    else Prompt.msgId('fetter_need_up_star', chain.get_starInfo().get_level() + 1);
  }

  // Answers of the server

  onChains(chains: readonly Struct<'ChainState'>[]): void {
    for (const { id, actived, level, grade, gradeExp, star, breakLv } of chains) {
      const chain = this.#chain(id);
      // Must come before the stars are set. A change of the active flag resets them to the initial
      // number, which would overwrite the value from the server.
      chain?.set_isActive(!!actived);
      chain?.get_nLvInfo().set_level(level);
      chain?.get_sLvInfo().setLevelAndExp(grade, gradeExp);
      chain?.get_starInfo().set_level(star);
      chain?.get_breakInfo()?.set_level(breakLv);
    }
    // Set after the loop, so that the first load doesn't raise events for each bond. Later calls
    // find the flag set, and changes are then reported one by one.
    this.get_sysInfo().set_isInit(true);
    this.refreshAllHero();
    this.triggerRedTip();
  }

  onActiveChain(ret: number, id: number): void {
    // Also gives the bond its initial stars, which the answer doesn't contain.
    this.#onStep(ret, id, chain => chain.set_isActive(true));
  }
  onLvUpChain(ret: number, id: number): void {
    this.#onStep(ret, id, chain => chain.get_nLvInfo().raise());
  }
  /**
   * `exp` is the gain, not the new total. The level is passed as null and follows from the sum: at
   * level 2 with 4 experience, a gain of 17 gives 21, which is level 4 with 1 left if each level
   * costs 10.
   */
  onGradeUpChain(ret: number, id: number, exp: number): void {
    this.#onStep(ret, id, chain =>
      chain.get_sLvInfo().setLevelAndExp(null, chain.get_sLvInfo().get_exp() + exp),
    );
  }
  onBreakChain(ret: number, id: number): void {
    this.#onStep(ret, id, chain => chain.get_breakInfo()?.raise());
  }
  onStarUpChain(ret: number, id: number): void {
    this.#onStep(ret, id, chain => chain.get_starInfo().raise());
  }

  /**
   * Common path of the answers to single requests. A refused answer or an unknown bond changes
   * nothing. The red points come last because their checks read the changed bond.
   */
  #onStep(ret: number, id: number, change: (chain: FetterInfo) => void): void {
    const chain = !isRefused(ret) && this.#chain(id);
    if (!chain) return;
    change(chain);
    this.triggerRedTip();
  }

  // Attributes of the heroes

  override addProps(hero: Hero): void {
    if (this.isOpen(false)) super.addProps(hero);
  }

  override onPropsAdd(): void {
    for (const chain of this.get_sysInfo().infoArr) this.#fetterAtt.keep(this.#attsOf(chain), chain.id);
  }

  /**
   * Replaces the lists of all sources for this bond, not only of the one that changed.
   */
  updateFetterPropById(id: number): void {
    this.#fetterAtt.replace(this.#attsOf(this.#chain(id)), id);
  }

  /**
   * Returns undefined for an unknown bond or while the feature is closed. A bond without
   * breakthroughs gets an empty list, so that every key is present.
   */
  #attsOf(chain: FetterInfo | undefined): FetterAtts | undefined {
    if (!chain || !this.isOpen(false)) return undefined;
    return {
      actAtts: chain.get_cfgActivateAtts(),
      nLvAtts: chain.get_nLvInfo().get_curAtts(),
      sLvAtts: chain.get_sLvInfo().get_curAtts(),
      starAtts: chain.get_starInfo().get_curAtts(),
      breakAtts: chain.get_breakInfo()?.get_curAtts() ?? [],
    };
  }
}

/** Returns the bonds of a companion. `itemId` is the item that activates the companion. */
export const bondsOf = (itemId: number): FetterInfo[] =>
  FetterCon.in?.get_sysInfo().getInfoArrByItemId(itemId) ?? [];

classes.register('com.FetterCon', FetterCon);
