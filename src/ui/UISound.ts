/*
 * Gives a display object at most one tap sound. The listener is stored under the object's
 * `hashCode` in a static map shared by all callers, so a later call can find and remove exactly
 * that listener. The listener refers to its target, so an object stays in memory until `unbindBtn`
 * is called for it.
 */
import { classes } from '#platform/core/classes';
import type { DisplayObject } from '#platform/engine/displayed';
import { SoundUtils } from './SoundUtils';

/**
 * Contains the names of common sounds, some of which are only used by extensions. `bindBtn` plays a sound each time a
 * control is tapped.
 */
export class UISound {
  static readonly BTN_NORMAL = 'common_button_on';
  static readonly BTN_DISABLE = 'common_button_off';
  static readonly BTN_BACK = 'common_back';
  static readonly BTN_PAGE = 'page_change';
  static readonly BTN_MENU = 'common_change_filter';
  /**
   * `UI` writes this name and that of `PANEL_SUB_SHOW` as literals when it plays the default
   * opening sound, so a change here doesn't affect it.
   */
  static readonly PANEL_SHOW = 'common_popup_window';
  static readonly PANEL_CLOSE = 'common_close_popup_window';
  static readonly PANEL_SUB_SHOW = 'common_popup_small';
  static readonly PANEL_HOME_CITY = 'zhuchengwind';
  static readonly HERO_LEVE_UP = 'common_hero_upgrade';
  static readonly HERO_ADD_EXP = 'common_hero_getexp';
  static readonly UP_STAR = 'common_craft_success';
  static readonly STRENGTHEN = 'common_craft_success';
  static readonly FORGE = 'common_craft_success';
  static readonly BATTLE_WIN = 'battle_win';
  static readonly BATTLE_LOSE = 'battle_lose';
  static readonly SKILL_UP = 'skill_upgrade';
  static readonly FURY_FULL = 'battle_fury_full';
  static readonly BOSS_REFRESH = 'boss_refresh';
  static readonly BOSS_KILL = 'jishaboss';
  static readonly GET_ITEM = 'drop_item';
  static readonly OPEN_BOX = 'open_box';
  static readonly OPEN_GIFT = 'open_box';
  static readonly RECRUIT_10 = 'ten_recruit';
  static readonly RECRUIT_1 = 'one_recruit';
  static readonly SHOP_REFRESH = 'shop_refresh_success';
  static readonly LIST_REFRESH = 'shop_refresh_success';

  static readonly bindMap = new Map<number, () => void>();

  static bindBtn(target: DisplayObject | undefined, sound: string = UISound.BTN_NORMAL): void {
    if (!target || !sound) return;
    // Without this, the new map entry would replace the old listener while it is still attached.
    // Each tap would then play both sounds, and the old one could no longer be removed.
    UISound.unbindBtn(target);
    const listener = () => SoundUtils.playUISound(sound, target.hashCode);
    UISound.bindMap.set(target.hashCode, listener);
    target.addListener('tap', listener);
  }

  static unbindBtn(target: DisplayObject): void {
    const listener = UISound.bindMap.get(target.hashCode);
    if (!listener) return;
    target.removeListener('tap', listener);
    UISound.bindMap.delete(target.hashCode);
  }
}

classes.register('com.UISound', UISound);
