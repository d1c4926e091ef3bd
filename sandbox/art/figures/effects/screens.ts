/*
 * Fills one table, when the module loads, that leads from a folder name through an action name to
 * the film for it. Nothing is drawn here: each entry calls a factory from `SIGNS` with a palette
 * from `ELEMENTS`, in some cases also a text or sizes, and stores the film it returns. Besides the
 * literal entries, series of similar names come from `Object.fromEntries`. Those with quality
 * colours follow the key order of `QUALITY`, so moving a key there gives other colours to `q1` to
 * `q7`. If a spread produces a name that also occurs elsewhere in the table, the lower entry wins.
 */
import { type Film, raised } from './effect';
import { ELEMENTS, type Element } from './elements';
import { SIGNS } from './signs';

/**
 * Palettes are shared, not copied: films with the same element get the same object from
 * `ELEMENTS`, so a colour changed there changes in each of them. Five of the palettes also fill
 * `fuwenkong`, where `i % 5` repeats the row: keys 1 and 6 are fire, keys 5 and 10 are light.
 */
const { light, fire, ice, thunder, wind, dark, poison, water, blood } = ELEMENTS;
/**
 * The factories can be taken out of `SIGNS` because none of them reads `this`; they work with
 * their arguments and the helpers of their module. One that started to use `this` would fail when
 * called by its bare name. A size that is left out gets the factory's default: `frame(light)` has
 * a half side of 44, `frame(light, 60)` one of 60. Factories that aren't listed, such as `edging`
 * and `lever`, are called through `SIGNS`.
 */
const {
  halo,
  frame,
  gleam,
  hand,
  corners,
  banner,
  motto,
  flash,
  rays,
  stand,
  portal,
  orb,
  surface,
  coins,
  egg,
  hatching,
} = SIGNS;

/**
 * Films of one folder, by action name. `Readonly` exists only for the compiler; the object isn't
 * frozen. The index type accepts any string, so a misspelled name is no type error as such, and
 * its lookup gives `undefined` at run time. Numeric keys become strings: the key 2 of `zlts` is
 * found under '2', and JavaScript lists such keys in ascending order before the others.
 */
type Films = Readonly<Record<string, Film>>;

/** Colours of item frames, from the lowest to the highest quality. */
const QUALITY: Readonly<Record<string, Element>> = {
  ui_lv: poison,
  ui_lan: ice,
  ui_zi: dark,
  ui_cheng: fire,
  ui_jin: light,
  ui_hong: blood,
  ui_wucai: thunder,
};

/** Effects that windows show, by the name of their folder. Each folder contains one or more named actions. */
export const SCREENS: Readonly<Record<string, Films>> = {
  yindao_shou: { xiaoshouzhi: hand(light), jujiao: corners(light) },
  xiaoshouzhi02: { xiaoshouzhi: hand(light) },
  guangquan: { idle: halo(light, 92) },
  guangquan02: { idle: halo(fire, 76) },
  saoguang: { saoguang: gleam(light) },
  sweep: { sweep: gleam(light, 320, 84) },
  gq: { saoguang: orb(light, 16), xunhuan: gleam(light, 420, 34) },
  biankuang: { biankuang: frame(light, 60) },
  renwuwancheng: { renwuwancheng: SIGNS.edging(light, 310, 92) },
  huiguang: { guang_xia: rays(light, 150), guang_shang: flash(light, 90) },

  // Moves the text up, so that it doesn't cover the current task.
  djts: { idle: raised(banner('等级提升', light, false, 0.3), 222) },
  vorndoulitisheng: { vorndoulitisheng: flash(fire, 60) },
  qiangdilaixi: { qiangdilaixi: banner('强敌来袭', blood) },
  qianjin: { qianjin: motto('前进', wind) },
  qianjin_plot: { qianjin_plot: motto('前进', wind) },
  kuanghua: { kuanghua: motto('狂化', blood) },
  shenglijiesuan: { shenglijiesuan: banner('胜利', light, true), shenglixunhuan: motto('胜利', light) },
  shibaijiesuan: { shibaijiesuan: banner('失败', water, true), shibaixunhuan: motto('失败', water) },
  zhenwangjiesuan: { zhenwangjiesuan: banner('阵亡', dark, true), zhenwangxunhuan: motto('阵亡', dark) },
  // Light around the text "activated"
  sweep_jihuowenzi: { idle: SIGNS.edging(light, 250, 62) },
  // Light behind the animation of a power gain. 2 is the light for small gains, 4 the light for the largest ones.
  zlts: { 2: rays(fire, 120), 3: rays(fire, 150), 4: rays(light, 180) },

  zhuangbeiyangchengtexiao: { zhuangbeiyangchengtexiao: flash(light) },
  'icon tongyong': { 'icon tongyong': flash(light) },
  duanzaochuizi: { duanzaochuizi: flash(fire, 96) },
  lingjingtisheng: { lingjingtisheng: flash(ice, 96) },
  zhuhunjuqi: { zhuhunjuqi: flash(dark, 96) },
  zhuhun: {
    zhuhun_jinjie: flash(dark),
    zhuhun_baoshi: orb(dark),
    zhuhun_zhuru: flash(dark, 40),
    zhuhun_kongcao: flash(thunder, 34),
  },
  zhuangbeironglian: { zhuangbeironglian: flash(fire) },
  lingbaohecheng: { lingbaohecheng_zb: flash(thunder, 100), lingbaohecheng_zt: gleam(thunder, 420, 64) },
  hunyinqianghua: { idle: flash(dark) },
  hunyinshenhua: { idle: flash(blood) },
  hunyintaozhaung: { idle: flash(thunder, 110) },
  effect_ccpg1: { taozhuanghecheng: flash(light, 120) },
  vornshang_sj: { vornshang_sj: flash(light, 120) },
  'jinglianchuxian  chixu': { jinglianchuxian: gleam(ice, 380, 30), jinglianchixu: gleam(ice, 380, 30) },
  jingmai: { jingmai: orb(wind, 18) },
  // Light around a full progress bar of the demon slaying. The origin is at the upper edge of the bar.
  nlym: { nlym: raised(halo(fire, 38), -55) },
  jidu: { jindu: surface(fire), jindu_lizi: orb(fire, 12) },
  jindudian: { jindudian: orb(light, 12) },
  jingyantiao: { jb: coins(light), jdt: flash(wind, 24) },
  vornjihua_jindutiao: { vornjihua_jindutiao: gleam(light, 300, 26) },
  spirit_egg: { idle: egg(ice), fuhua: hatching(ice) },

  beibao_lingqu: { beibao_lingqu: halo(light, 60) },
  gonggongjingpo: { gonggongjingpo: frame(light, 46) },
  guangxiao_zhuangbei001: { guangxiao_zhuangbei001: frame(fire, 46) },
  kaifuhaoli: { idle: frame(light, 46) },
  tubiao_effect: { idle: halo(blood, 56) },
  hongbao: { hongbao: SIGNS.packet(light) },
  jibixishou: { jibixishou: coins(light) },
  // Light around the two kinds of reward boxes. The light is larger if the box contains more rewards.
  ...Object.fromEntries(
    [1, 2, 3, 4].flatMap(stage => [
      [`diji-${stage}`, { [`diji-${stage}`]: halo(light, 32 + 5 * stage) }],
      [`gaojie-${stage}`, { [`gaojie-${stage}`]: halo(fire, 32 + 5 * stage) }],
    ]),
  ),
  droplight: Object.fromEntries(
    Object.values(QUALITY).map((colours, i) => [`q${i + 1}`, SIGNS.beam(colours)]),
  ),
  ...Object.fromEntries(Object.entries(QUALITY).map(([name, colours]) => [name, { [name]: frame(colours) }])),

  dizuo: { dizuo: SIGNS.pool(light) },
  shenqijihuo: { shenqijihuo: rays(light, 240) },
  shouyitisheng: { shouyitisheng: rays(light, 240) },
  jineng_icon: { idle: rays(thunder, 170) },
  juexingguangquan: { juexingguangquan: rays(light, 150) },
  vornjihua_quan: { vornjihua_quan: halo(light, 62) },
  vornjihua_kuang: { vornjihua_kuang: frame(light, 66) },
  guanghuan: { gaojiguanghuan: stand(light, 96), dijiguanghuan: stand(ice, 84) },
  chuansongmen: { chuansongmen: portal(thunder) },
  seektreasure_zhaohuan: { xunhuan: portal(light, 130), xiaoshi: flash(light, 170) },
  seektreasure_taizuotexiao: { shanguang: stand(light, 150), lizi: stand(thunder, 120) },
  seektreasure_chouqutexiao: {
    putong: flash(ice),
    gaoji: flash(light, 150),
    gaoji_xunhuan: rays(light, 150),
  },
  touzixuanzhuan: { idle: SIGNS.die(blood) },
  yaojianglagan: { idle: SIGNS.lever(blood, false), yaojianglagan: SIGNS.lever(blood, true) },
  fuwenkong: Object.fromEntries(
    Array.from({ length: 10 }, (_, i) => [`${i + 1}`, orb([fire, ice, wind, dark, light][i % 5], 26)]),
  ),

  jinengkuang: { jinengkuang_xunhuan: halo(light, 58), jinengkuang_fankui: flash(light, 70) },
  jsjn: { idle: rays(light, 120) },
  jsjn_z: { idle: flash(light) },
};
