import { Data } from '#data/Data';
import { Feature } from '#data/features';
import { type Prop, PropUtils } from '#data/PropUtils';
import { Prompt } from '#framework/prompts/Prompt';
import { classes, use } from '#platform/core/classes';
import type { Handles } from '#platform/core/remote/calls';
import type { levelCalls } from './calls';
import { NewFunction } from './functions/NewFunction';
import { type FuncChanges, type Hero, HeroCom } from './HeroCom';
import type { RedCheck } from './PlayerCom';
import type { LeaderLevelData } from './tables';

/** The next level and the equipment belong to the same game feature. */
const LEVEL_UP = Feature.EQUIPMENT;
/** Code of the red point for the next level. */
export const RED_LEVEL_UP = 30_100;

/**
 * Gives the attributes of the player's level to all heroes. Requests the next level from the server if it
 * isn't gained automatically.
 */
export class PlayerLevel extends HeroCom implements Handles<typeof levelCalls> {
  static in: PlayerLevel | undefined;

  private _playerLevelCfg: LeaderLevelData | undefined;
  private _curLevelProps: Prop[] = [];
  /** Attributes of the player's level that the heroes have received. */
  private _levelAtts: Prop[] | undefined;
  protected override readonly redChecks: readonly RedCheck[] = [[RED_LEVEL_UP, () => this.checkCanUpLevel()]];

  override onCreate(): void {
    super.onCreate();
    this.updatePlayerLevel();
    this.refreshAllHero();
    this.triggerRedTip();
  }

  override triggerRedTip(): void {
    if (isOpen()) super.triggerRedTip();
  }

  onPlayerLevelChange(): void {
    this.updatePlayerLevel();
    this.refreshAllHero();
  }

  updatePlayerLevel(): void {
    this._playerLevelCfg = Data.getItem('LeaderLevelData', this.owner.level);
    this._curLevelProps = PropUtils.getPropsByCfg(this._playerLevelCfg?.prop);
  }

  /** Returns whether the player can request the next level now. With `hint`, shows the reason if not. */
  checkCanUpLevel(hint = false): boolean {
    const { level, exp } = this.owner;
    const row = this._playerLevelCfg;
    if (!row || row.autoLvUp) return false;
    const highest = use('RebirthCon')?.sysInfo.curGradeMaxLevel ?? Number.POSITIVE_INFINITY;
    let reason = '';
    if (level >= highest) reason = 'rebirth_already_max_level';
    else if (!Data.getItem('LeaderLevelData', level + 1)) reason = 'common_max_lv';
    else if (exp < (row.exp || 0)) reason = 'hero_exp';
    if (reason && hint) Prompt.msgId(reason);
    return !reason;
  }

  reqPlayerLvUp(): void {
    if (isOpen(true) && this.checkCanUpLevel(true)) this.owner.hall.reqPlayerLvUp();
  }

  onPlayerLvUp(ret: number): void {
    if (ret) Prompt.msgId(ret);
    else this.triggerRedTip();
  }

  override addProps(hero: Hero): void {
    this.applyLevelAtt(hero, this._levelAtts, undefined);
  }

  override delProps(hero: Hero): void {
    this.applyLevelAtt(hero, undefined, this._levelAtts);
  }

  override onPropsAdd(): void {
    this._levelAtts = isOpen() ? this._curLevelProps : undefined;
  }

  override onPropsDel(): void {
    this._levelAtts = undefined;
  }

  override onPropsRefreshByFunc(changes: FuncChanges): void {
    if (changes.some(({ funcId }) => funcId === LEVEL_UP)) this.refreshAllHero();
  }

  applyLevelAtt(hero: Hero, added: Prop[] | undefined, removed: Prop[] | undefined): void {
    this.applyAttList(hero, 'Master_lv_{0}', removed, true);
    this.applyAttList(hero, 'Master_lv_{0}', added, false);
  }
}

const isOpen = (showMsg = false) => NewFunction.isOpen(LEVEL_UP, showMsg);

classes.register('com.PlayerLevel', PlayerLevel);
