/** Texts for pictures whose names are part of the game's code. */
const known: readonly (readonly [name: RegExp, words: string | readonly string[]])[] = [
  [/^preload_word$/, '落霞'],
  [/word_vip$/, 'VIP'],
  [/word_svip$/, 'SVIP'],
  [/word_notice$/, '公告'],
  [/word_system/, '系统'],
  [/word_active_succ$/, '激活成功'],
  [/successPromote_text/, '晋阶成功'],
  [/imperialExam_word_rank_(\d)$/, ['状元', '榜眼', '探花']],
  [/job_hero$/, '化身'],
  [/job_soldier$/, '佣兵'],
  [/rank_(\d)$/, ['第一名', '第二名', '第三名']],
  [/target_text_skill$/, '习得新技'],
  [/recharge_word_2$/, '升至VIP'],
  [/recharge_word_7$/, '升至SVIP'],
  [/vip_text_1$/, 'VIP特权'],
  [/vip_text_5$/, 'VIP礼包'],
  [/vip_text_7$/, 'SVIP特权'],
  [/vip_text_15$/, 'SVIP礼包'],
  [/vip_text_10$/, 'VIP'],
  [/vip_text_13$/, 'SVIP'],
  [/vip_text_12$/, '距VIP'],
  [/vip_text_14$/, '距SVIP'],
  [/openServerGift_text_..1$/, '开服'],
  [/openServerGift_text_..2$/, '豪礼'],
  [/openServer_text/, '开服盛典'],
  [/order_text_(\d)$/, ['丁等', '丙等', '乙等', '甲等', '天等']],
  [/soulTower_first$/, '首杀'],
  [/soulTower_random$/, '概率'],
  [/create_role_name_(\d)$/, ['御剑少侠', '霓裳仙子']],
  [/yinYang_word_(\d+)$/, ['太阳', '太阴', '少阳', '少阴', '阳明', '厥阴']],
  [/revelation_title/, '天启'],
  [/revelation_text/, '登榜得宝'],
  [/timeLimit_title/, '限时盛会'],
  [/slotMa_times_up_(\d+)$/, '×$1'],
  [/wz_dashijie$/, '大世界'],
  [/wz_gonghui$/, '帮会'],
  [/wz_huodong$/, '活动'],
  [/wz_juexing$/, '计划'],
  [/wz_kuafu$/, '跨服'],
  [/wz_richang$/, '日常'],
  [/wz_xuanshang$/, '悬赏'],
  [/win|victory|shengli/i, '胜利'],
  [/lose|fail|shibai/i, '失败'],
  [/level_?up|shengji/i, '升级'],
  [/unlock|jiesuo/i, '新功能'],
];

/**
 * Returns the text that a picture's name contains. This is the part after "~", as in "pet_text_up~升级". Without "~", it
 * is the Chinese characters of the name.
 */
export const spoken = (name: string): string =>
  name.split('~')[1] ??
  name
    .match(/[\u4e00-\u9fff·！0-9]+/g)
    ?.join('')
    .match(/.*[\u4e00-\u9fff].*/)?.[0] ??
  '';

/** Returns the text that a picture shows. If no text is known, returns the picture's name. */
export function phraseOf(name: string): string {
  return knownPhrase(name) ?? name;
}

export function knownPhrase(name: string): string | undefined {
  const own = spoken(name);
  if (own) return own;
  for (const [pattern, text] of known) {
    const match = pattern.exec(name);
    if (!match) continue;
    if (typeof text === 'string') return text.replace('$1', match[1] ?? '');
    return text[Math.min(text.length, Math.max(1, Number(match[1]))) - 1];
  }
  return undefined;
}
