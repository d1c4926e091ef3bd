/*
 * Connects names with the registries of other systems. The plot steps are looked up among the
 * registered classes by their names, the tips are passed on as names of windows only, and the
 * windows come with their classes from `windowClasses`. The classes must be registered before
 * `registerClass` runs, because the lookups happen once and aren't repeated for classes that are
 * registered later.
 */
import { type AnyClass, classes } from '#platform/core/classes';
import { PlotScript } from '#platform/core/PlotScript';
import { GameService } from '#platform/core/remote/GameService';
import { Tips } from '../Tips';
import { UI } from '../UI';
import { ENTITIES } from './entities';
import { PLOT_STEPS } from './plotSteps';
import { EXCLUSIVE, RESOURCES, type WindowName, windowClasses } from './views';

/**
 * Name of the window for each kind of tip. The windows `AvaterTip` and `GoddessTip` don't exist, so nothing
 * opens for these kinds.
 */
export const TIPS: Readonly<Record<number, WindowName | 'AvaterTip' | 'GoddessTip'>> = {
  10001: 'ItemBaseTip',
  10002: 'ItemUseTip',
  10003: 'ItemBoxTip',
  10004: 'ItemEquipTip',
  10005: 'ItemBoxTip2',
  10006: 'ItemBowlTip',
  10007: 'ItemBoxDropTip',
  10009: 'ItemPromoteEquipTip',
  10010: 'TalismanItemTipView',
  10011: 'ItemActivationTip',
  10012: 'ItemResolveTip',
  10013: 'ItemJewelleryTip',
  20001: 'SkillTip',
  30001: 'BuffTip',
  30002: 'PromoteBuffTip',
  40001: 'AvaterTip',
  40002: 'SoldierTip',
  40003: 'GoddessTip',
  40004: 'PetTip',
  40005: 'PeriTip',
  40006: 'StoicTip',
};

/**
 * Registers the classes whose names the server, plots, tips and links use. Called once before the player is
 * created.
 */
export class RegisterClass {
  static registerClass(): void {
    RegisterClass.registerEntity();
    RegisterClass.registerPlotStep();
    RegisterClass.registerTips();
    RegisterClass.registerUI();
  }

  static registerEntity(): void {
    for (const name of ENTITIES) bind(name, type => GameService.registerEntityClass(name, type));
  }

  static registerPlotStep(): void {
    for (const [code, name] of Object.entries(PLOT_STEPS)) {
      // The code stays a text such as "401", as object keys are strings. `registerTips` converts
      // its keys to numbers instead.
      bind(name, type => PlotScript.registerStepType(code, type));
    }
  }

  static registerTips(): void {
    for (const [kind, name] of Object.entries(TIPS)) Tips.registerTip(Number(kind), name);
  }

  static registerUI(): void {
    // Most windows have no entry in `RESOURCES` and are registered with `undefined` as their
    // groups.
    for (const [name, type] of windowClasses()) UI.registerUI(name, type, RESOURCES[name as WindowName]);
    for (const name of EXCLUSIVE) UI.registerMutex(UI.MUTEX_TYPE_NORMAL, name);
  }
}

/**
 * Skips a name without a registered class silently, so a class whose module wasn't loaded in time
 * is just missing later.
 */
function bind(name: string, register: (type: any) => void): void {
  const type = classes.find<AnyClass>(name);
  if (type) register(type);
}

classes.register('RegisterClass', RegisterClass);
