import { ConstD } from '#data/ConstD';
import { Data } from '#data/Data';
import type { Key } from '#data/rows';
import { CConst, type LoadType } from '#platform/core/CConst';
import { classes, isA } from '#platform/core/classes';
import { type Hashed, nextHashCode } from '#platform/core/hash';
import type { Struct } from '#platform/core/remote/calls';
import { StringUtils } from '#platform/core/StringUtils';
import type { FrameDescription } from '#platform/engine/animation/FrameArt';
import type { Loader, LoadingView } from '#platform/resources/Loader';
import { LoaderDef } from '#platform/resources/LoaderDef';
import { LoadManager } from '#platform/resources/LoadManager';
import { CLEARING_BULLET } from './constants';
import type { Scene } from './Scene';

export type PlayerRes = Struct<'PlayerRes'>;

/** ID in EffectResData of an effect that all rooms need. */
const COMMON_EFFECT = 1;

type Completion = (() => void) | null | undefined;

/** IDs that were already processed while collecting the files of a scene. */
const followed = {
  heros: new Set<Key>(),
  skills: new Set<Key>(),
  bullets: new Set<Key>(),
  buffs: new Set<Key>(),
  effects: new Set<Key>(),
};

/** Marks an ID as processed. Returns false if it was already processed. */
function follow(kind: keyof typeof followed, id: Key): boolean {
  if (followed[kind].has(id)) return false;
  followed[kind].add(id);
  return true;
}

/**
 * Loads the files of a scene in advance: first the JSON files that describe figures and effects, then the
 * pictures that belong to them. `unloadResource` releases all files.
 */
export class PreloadUtils implements Hashed {
  readonly hashCode = nextHashCode();
  /**
   * Addresses of the requested files that are still loading. Undefined before the first request and after
   * `unloadResource`.
   */
  _urls: string[] | undefined;
  _nextUrls: string[] = [];
  _callback: Completion = undefined;
  /** Names of the actions whose pictures are loaded. If undefined, the pictures of all actions are loaded. */
  _actionNames: readonly string[] | undefined;
  /** Priority for loading. Files with a higher number are loaded first. */
  priority = 0;
  #loader: Loader | undefined;

  preloadSceneResource(
    scene: Scene | undefined,
    heroIds?: readonly number[],
    players?: readonly PlayerRes[],
    completion?: Completion,
    view?: LoadingView | null,
  ): void {
    this.preloadResource(PreloadUtils.putSceneUrls([], scene, 0, heroIds, players), completion, view);
  }

  preloadFashionResource(
    url: string,
    actionNames?: readonly string[],
    completion?: Completion,
    view?: LoadingView | null,
  ): void {
    this._actionNames = actionNames;
    this.preloadResource([url], completion, view);
  }

  /**
   * Loads files, then calls `completion` once. Files that can't be loaded count as loaded. Without any files,
   * calls `completion` immediately.
   */
  preloadResource(urls: readonly string[], completion?: Completion, view?: LoadingView | null): void {
    this._callback = completion;
    this._urls = [...urls];
    this._nextUrls = [];
    if (!urls.length) {
      this.#complete();
      return;
    }
    this.#loader ??= LoadManager.getManager(this.#loaderName);
    this.#loader.showLoadingView = !!view;
    this.#loader.loadingView = view ?? undefined;
    this.#load(urls, true);
  }

  /** Removes the callback and the loading view, but continues to load. */
  clear(): void {
    this._callback = undefined;
    if (!this.#loader) return;
    this.#loader.showLoadingView = false;
    this.#loader.loadingView = undefined;
  }

  unloadResource(): void {
    this.#forget();
    this.clear();
    this.#loader?.unload(this.hashCode);
  }

  destroy(): void {
    this.#forget();
    this.clear();
    this.priority = 0;
    this.#loader?.destroy(this.#loaderName, this.hashCode);
    this.#loader = undefined;
  }

  get #loaderName(): string {
    return LoaderDef.BATTLE_PRELOAD + this.hashCode;
  }

  #forget(): void {
    this._urls = this._actionNames = undefined;
    this._nextUrls = [];
  }

  #load(urls: readonly string[], isFirst: boolean): void {
    // Uses a copy, because `preloadResourceComplete` can remove addresses during the loop.
    for (const url of [...urls]) {
      const type = CConst.getLoadType(StringUtils.getExt(url));
      this.#loader?.loadResByUrl(
        url,
        this.priority,
        this.preloadResourceComplete,
        this,
        true,
        type,
        isFirst,
        type,
      );
    }
  }

  private preloadResourceComplete(isFirst: boolean, type: LoadType, data: unknown, url: string): void {
    const { _urls, _nextUrls } = this;
    if (!_urls) return;
    const wave = isFirst ? _urls : _nextUrls;
    const index = wave.indexOf(url);
    if (index >= 0) wave.splice(index, 1);
    if (data && type === 'json') this.#readDescription(url, data);
    if (this.#loader) this.#loader.coming = _urls.length ? _nextUrls.length : 0;
    if (_urls.length) return;
    if (isFirst && _nextUrls.length) this.#load(_nextUrls, false);
    else if (!_nextUrls.length) this.#complete();
  }

  #complete(): void {
    const callback = this._callback;
    this._callback = undefined;
    callback?.();
  }

  /** Adds the pictures that belong to the description of a figure or an effect. */
  #readDescription(url: string, { mc, isNew }: FrameDescription): void {
    if (!mc) return;
    const names = isNew ? Object.keys(mc) : [StringUtils.getFilename(url, true)];
    for (const name of names) {
      if (isNew && this._actionNames && !this._actionNames.includes(name)) continue;
      PreloadUtils.addPreloadUrl(this._nextUrls, `${StringUtils.getPath(url)}/${name}${CConst.PNG}`);
    }
  }

  // Methods that collect the files of a scene. Each method adds addresses to `urls` and returns it.

  /** `_unused` is always 0, and only kept for extensions. */
  static putSceneUrls(
    urls: string[],
    scene: Scene | undefined,
    _unused = 0,
    heroIds: readonly number[] = [],
    players: readonly PlayerRes[] = [],
  ): string[] {
    PreloadUtils.clearPreLoadList();
    for (const id of heroIds) PreloadUtils.putHeroUrls(urls, id, 0, scene);
    for (const player of players) putPlayerUrls(urls, player, scene);
    if (scene?.sceneId) PreloadUtils.petMapUrls(urls, scene.sceneId);
    if (isA(scene, 'Room')) {
      PreloadUtils.putEffectUrls(urls, COMMON_EFFECT);
      PreloadUtils.addPreloadUrl(urls, uiEffect('round/qiangdilaixi/qiangdilaixi'));
    }
    if (isA(scene, 'MainRoom')) PreloadUtils.putBulletUrls(urls, CLEARING_BULLET);
    if (isA(scene, 'FRoom')) {
      for (const name of ['shenglijiesuan', 'shibaijiesuan'])
        PreloadUtils.addPreloadUrl(urls, uiEffect(`${name}/${name}`));
    }
    PreloadUtils.clearPreLoadList();
    return urls;
  }

  /**
   * Adds the files of a hero: the hero's own pictures, unless the hero wears a fashion, and the files of the
   * skills, if the scene is a room.
   */
  static putHeroUrls(urls: string[], heroId: number, fashionId = 0, scene?: Scene): string[] {
    const row = Data.getItem('HeroData', heroId);
    if (!row) return urls;
    if (!fashionId) PreloadUtils.addPreloadUrl(urls, ConstD.getHeroGuiseUrl(row.heroResCfg.res, true));
    if (!follow('heros', heroId) || !isA(scene, 'Room')) return urls;
    const value = <F extends 'bati' | 'batiProbability' | 'batiNum' | 'ai' | 'batiDefenceBuff' | 'batiBuff'>(
      field: F,
    ) => Number(Data.getSpecialValue('HeroData_s', heroId, field)) || 0;
    if (!value('bati') && value('batiProbability') > 0)
      PreloadUtils.putBuffUrls(urls, value('batiDefenceBuff'));
    if (value('batiNum') > 0) PreloadUtils.putBuffUrls(urls, value('batiBuff'));
    PreloadUtils.putHeroAIUrls(urls, value('ai'));
    for (const skillId of Data.getSpecialValue('HeroData_s', heroId, 'skillList') ?? [])
      PreloadUtils.putSkillUrls(urls, skillId);
    return urls;
  }

  static putHeroAIUrls(urls: string[], aiId: number): string[] {
    const row = Data.getItem('CombatAI', aiId);
    for (const id of row?.initSkills ?? []) PreloadUtils.putSkillUrls(urls, id);
    for (const { skillId } of row?.skillList ?? []) PreloadUtils.putSkillUrls(urls, skillId);
    return urls;
  }

  static putSkillUrls(urls: string[], skillId: number): string[] {
    if (!skillId || !follow('skills', skillId)) return urls;
    for (const { artNumber } of Data.getSpecialValue('SkillDataNew_s', skillId, 'levelList') ?? []) {
      const look = Data.getItem('SkillResData', artNumber ?? 0);
      if (!look) continue;
      const { nameEffectId, bullets, endBullets } = look;
      if (nameEffectId) PreloadUtils.addPreloadUrl(urls, effect(nameEffectId));
      for (const { bId } of bullets) PreloadUtils.putBulletUrls(urls, bId ?? 0);
      for (const id of endBullets) PreloadUtils.putBulletUrls(urls, id);
    }
    return urls;
  }

  static putBulletUrls(urls: string[], bulletId: number): string[] {
    if (!bulletId || !follow('bullets', bulletId)) return urls;
    const value = <F extends 'artNumber' | 'bullets' | 'endBullets'>(field: F) =>
      Data.getSpecialValue('BulletDataNew_s', bulletId, field);
    PreloadUtils.putEffectUrls(urls, value('artNumber') ?? 0);
    for (const { buffId, effect } of value('bullets') ?? []) {
      if (buffId) PreloadUtils.putBuffUrls(urls, buffId);
      if (effect) PreloadUtils.putEffectUrls(urls, effect);
    }
    for (const id of value('endBullets') ?? []) PreloadUtils.putBulletUrls(urls, id);
    return urls;
  }

  static putBuffUrls(urls: string[], buffId: number): string[] {
    const row = Data.getItem('BuffDataNew', buffId);
    if (!row || !follow('buffs', buffId)) return urls;
    const { addBuffEffectId, buffEffectId, removeBuffEffectId } = row.buffResCfg;
    for (const id of [addBuffEffectId, buffEffectId, removeBuffEffectId])
      if (id) PreloadUtils.putEffectUrls(urls, id);
    for (const { bullet } of Data.getSpecialValue('BuffDataNew_s', buffId, 'bullets') ?? [])
      PreloadUtils.putBulletUrls(urls, bullet?.bId ?? 0);
    return urls;
  }

  static putEffectUrls(urls: string[], effectId: number): string[] {
    const res = follow('effects', effectId) && Data.getItem('EffectResData', effectId)?.res;
    return res ? PreloadUtils.addPreloadUrl(urls, effect(res)) : urls;
  }

  static petMapUrls(urls: string[], mapId: number): string[] {
    const ground = Data.getItem('MapData', mapId)?.ground ?? {};
    for (const { item } of Object.values(ground))
      for (const id of item ?? []) PreloadUtils.putMapElementUrls(urls, id);
    return urls;
  }

  static putMapElementUrls(urls: string[], elementId: number): string[] {
    const guise = Data.getItem('SceneElementData', elementId)?.guise;
    if (!guise) return urls;
    PreloadUtils.addPreloadUrl(urls, ConstD.getMapRes(`${guise}_min`));
    return PreloadUtils.addPreloadUrl(urls, ConstD.getMapJson(guise));
  }

  /** Adds the files of a fashion. Avatar 1 has the male version, and avatar 2 the female version. */
  static putFashionUrls(urls: string[], fashionId: number, avatarId = 0): string[] {
    const res = Data.getItem('ExteriorData', fashionId)?.exteriorRes;
    return PreloadUtils.addPreloadUrl(urls, ConstD.getFashionUrl(res, avatarId, true));
  }

  static putSoldierFashionUrls(urls: string[], fashionId: number): string[] {
    const res = Data.getItem('SoldierExteriorData', fashionId)?.exteriorRes;
    return PreloadUtils.addPreloadUrl(urls, ConstD.getFashionUrl(res, 0, true));
  }

  static addPreloadUrl(urls: string[], url: string): string[] {
    if (url && !urls.includes(url)) urls.push(url);
    return urls;
  }

  static clearPreLoadList(): void {
    for (const ids of Object.values(followed)) ids.clear();
  }
}

const effect = (res: string): string => `${ConstD.getSkillEffectUrl(res)}${res}${CConst.JSON}`;
const uiEffect = (path: string): string => ConstD.getUIEffect(path + CConst.JSON);

function putPlayerUrls(urls: string[], player: PlayerRes, scene: Scene | undefined): void {
  const { avatarId = 0, fashionId, weaponId, transFashionId, soldierFashionId, spiritFashionId } = player;
  const putHero = (heroId: number, wears?: number) => PreloadUtils.putHeroUrls(urls, heroId, wears, scene);

  putHero(Data.getAvatarHeroId(avatarId), fashionId);
  if (fashionId) PreloadUtils.putFashionUrls(urls, fashionId, avatarId);
  putHero(Data.getTransHeroId(player.transId ?? 0), transFashionId);
  if (transFashionId) PreloadUtils.putFashionUrls(urls, transFashionId);
  putHero(Data.getSoldierHeroId(player.soldierId ?? 0), soldierFashionId);
  if (soldierFashionId) PreloadUtils.putSoldierFashionUrls(urls, soldierFashionId);
  putHero(Data.getPetHeroId(player.petId ?? 0));
  putHero(Data.getPeriHeroId(player.periId ?? 0));
  putHero(Data.getStoicHeroId(player.stoicId ?? 0));
  putHero(
    spiritFashionId ? Data.getFashionHeroId(spiritFashionId) : Data.getSpiritHeroId(player.spiritId ?? 0),
  );
  if (weaponId) PreloadUtils.putFashionUrls(urls, weaponId, avatarId);
  else {
    const weapon = Data.getItem('AvatarData', avatarId)?.weapon;
    PreloadUtils.addPreloadUrl(urls, ConstD.getFashionUrl(weapon, 0, true));
  }
  for (const id of player.suitSkills ?? []) PreloadUtils.putSkillUrls(urls, id);
}

classes.register('com.PreloadUtils', PreloadUtils);
