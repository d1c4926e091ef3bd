import { pageSetting } from '#platform/core/bridge';
import { classes, use } from '#platform/core/classes';
import type { TextRun } from '#platform/core/richText';
import { StringUtils } from '#platform/core/StringUtils';
import { builtInMessages } from './builtInMessages';
import { gameMarks } from './gameMarks';
import { PHE, type Values } from './PHE';
import { playerText } from './playerText';

export interface Message {
  id?: number;
  assort?: string;
  msgId: string;
  msg?: string;
}

export interface VipInfo {
  platformVipType?: number;
  platformVipLevel?: number;
  platformVipIsYear?: number;
  vipLevel?: number;
}

const COLOR_NAMES = [
  'common_white',
  'common_green',
  'common_blue',
  'common_purple',
  'common_orange',
  'common_red',
];

/** Texts of the user interface, by key or number. The server's answers refer to messages by number. */
export class Msg {
  /** Messages by number. */
  private static readonly _msgs = new Map<string, Message>();
  /** Messages by key. */
  private static readonly _msgIds = new Map<string, Message>();
  /** True after the built-in messages have been added. */
  private static _isInitTs = false;
  /** True after the messages of the tables have been added. */
  private static _isInitJson = false;

  /** Returns the text without formatting. If there is no such message, returns the key itself. */
  static getContent(key: string | number): string {
    Msg.#index();
    const name = String(key);
    const message = Msg._msgs.get(name) ?? Msg._msgIds.get(name);
    return message ? (message.msg ?? '') : name;
  }

  /**
   * Returns the formatted text for rich labels. The values can contain markup, so convert texts written by players with
   * `playerText` first.
   */
  static getPHE(key: string | number, ...args: unknown[]): string {
    return PHE.format(StringUtils.format(Msg.getContent(key), ...args), args);
  }

  /** Works like `getPHE`, but takes the values as a list or record. Each value can be used several times. */
  static getParam(key: string | number, values?: Values): string {
    return PHE.format(StringUtils.substitute(Msg.getContent(key), values), values);
  }

  static getRich(key: string | number, ...args: unknown[]): TextRun[] {
    return StringUtils.textToRichText(Msg.getPHE(key, ...args));
  }

  static getSkillTypeMsg(index: number): string {
    return Msg.getContent('skill_type_str_arr').split(',')[index] ?? '';
  }

  /** Unused in this project, but kept for extensions. */
  static getBuffTypeMsg(index: number): string {
    return Msg.getContent('buff_type_str_arr').split(',')[index] ?? '';
  }

  /** Returns the text that the host page provides for the bottom of the login screens. */
  static getVersionMsg(): string {
    const own = pageSetting(`versionMsg_${pageSetting('$serverData')?.platform}`);
    if (own) return own;
    const isWanBa = use('Login')?.isWanBaGame;
    return pageSetting(isWanBa ? 'versionMsg_wanba' : 'versionMsg_default') ?? '';
  }

  /** Defines the markup tags that only this game has. Must run before the first message is formatted. */
  static initPHE(): void {
    for (const mark of gameMarks(Msg)) PHE.define(...mark);
  }

  static getColorName(quality: number): string {
    return quality in COLOR_NAMES ? Msg.getContent(COLOR_NAMES[quality]) : '??';
  }

  /**
   * Returns the token that the chat replaces with a VIP picture. The first three parameters are unused in this project,
   * but kept for extensions.
   */
  static getVipHtml(_type?: unknown, _level?: unknown, _isYear?: unknown, vipLevel?: unknown): string {
    const level = Number(vipLevel);
    return level > 0 ? `$${level}$` : '';
  }

  /** Joins a player's name and VIP data to one text, which can be the argument of markup tags such as `{user}`. */
  static mergeUserName(name: string, vipInfo?: VipInfo | null): string {
    const { platformVipType, platformVipLevel, platformVipIsYear, vipLevel } = vipInfo ?? {};
    const parts: unknown[] = [playerText(name)];
    if (platformVipType) parts.push(platformVipType, platformVipLevel, platformVipIsYear);
    // The VIP level always has the same position. Missing values before it become empty texts.
    if (vipLevel) parts[4] = vipLevel;
    return parts.join(';');
  }

  static splitUserName(text: string): string[] | undefined {
    return text.includes(';') ? text.split(';') : undefined;
  }

  /**
   * Adds the built-in messages at the first call. When the tables have been built, adds their messages, which replace
   * built-in ones with the same key.
   */
  static #index(): void {
    if (!Msg._isInitTs) {
      Msg._isInitTs = true;
      for (const [id, msgId, msg] of builtInMessages) Msg.#add({ id, msgId, msg, assort: '系统' });
    }
    if (Msg._isInitJson || use('Login')?.preLoadStatu !== 2) return;
    Msg._isInitJson = true;
    use('Config')?.datas.MsgData?.forEach(Msg.#add);
  }

  static #add(message: Message): void {
    Msg._msgs.set(String(message.id || 0), message);
    Msg._msgIds.set(message.msgId, message);
  }
}

classes.register('login.Msg', Msg);
