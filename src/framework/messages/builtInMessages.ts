/**
 * Supplies the texts that can be shown while the tables aren't loaded yet. `Msg` adds the complete
 * list to its maps by number and by key at its first lookup, and a table message with the same key
 * later replaces the text found by that key. The login results are also exported on their own, so
 * a change to them shows in both lists. The lists are built while the module loads, so the tips
 * and the notice function have to be defined above them. The tips are joined with a plain comma,
 * and their own commas are full-width, so the two stay distinguishable.
 */
const TIPS = [
  '灵宠技能适时释放，可以打断敌人攻击。',
  '秘术十分强大，瞄准释放可以丝血反杀哦！',
  '霸体提升不仅有酷炫的形象，更能增加大量战力',
  '每天参加限时活动，可获得丰厚奖励',
];

/** Returns the legal notices that online games have to show. The operator has to replace each "待定". */
const notice = (...provider: string[]): string =>
  [
    ...provider,
    '抵制不良游戏，拒绝盗版游戏。注意自我保护，谨防受骗上当。',
    '适度游戏益脑，沉迷游戏伤身。合理安排时间，享受健康生活。',
    '批准文号：待定',
    '出版物号：待定',
    '出版单位：待定',
    '著作权人：待定',
    '适龄提示：12+',
  ].join('\r\n');

/**
 * Numbers and keys must each be unique, but gaps and any order are fine: 92 stands after 202. A
 * key mustn't look like a number, because `Msg.getContent` searches the numbers first. In a text,
 * `{0}` is filled before the markup is formatted, so tags in its value take effect, while the
 * value for `{$0}` is put in during formatting and isn't formatted again. With 1 and 50,
 * `{$0}-{$1}服` becomes `1-50服`. `Msg.getContent` returns the text with its placeholders and tags
 * unreplaced.
 */
type BuiltInMessage = readonly [id: number, msgId: string, msg: string];

/** Reasons why connecting, logging in or creating a character has failed, by the server's code. */
export const loginResults: readonly BuiltInMessage[] = [
  [1, 'sys_wrong_version', '游戏版本不符，请重新进入游戏或者更新游戏客户端！'],
  [2, 'sys_replace_kickoff', '帐号已在其他地方登录'],
  [3, 'sys_inactive_timeout', '操作超时，请重新连接\r'],
  [4, 'sys_account_freeze', '您的账号已被冻结'],
  [5, 'sys_account_error', '您的账号登录异常'],
  [6, 'sys_client_accelerate', '客户端非法加速'],
  [7, 'sys_internal_error', '服务器内部错误'],
  [8, 'sys_busy_op', '服务器正在维护中'],
  [9, 'sys_illegal_op', '非法的操作'],
  [11, 'sys_gmtest', 'GM测试中'],
  [13, 'sys_under_attack', '正在被攻击'],
  [14, 'sys_busy', '服务器人数已满，请您稍后再登录！'],
  [15, 'sys_params_wrong', '参数错误'],
  [16, 'sys_auth_failure', '鉴权失败'],
  [17, 'sys_connecting', '正在连接到服务器，请稍候...'],
  [18, 'server_no_ready', '服务器未准备好，请稍候再试！'],
  [21, 'sys_server_not_ready', '服务器正在准备中'],
  [22, 'sys_connection_error', '服务器连接出错，请联系管理员或刷新页面！'],
  [23, 'sys_server_disconnected', '服务器连接已断开，请刷新重登！'],
  [24, 'sys_force_kick_off', '你被强制下线'],
  [91, 'sys_create_role_repeat', '已有角色，无法创建'],
  [100, 'sys_svrid_error', '服务器ID错误'],
  [101, 'sys_username_illegal_character', '帐号存在非法字符'],
  [103, 'sys_platform_error', '平台来源错误'],
  [104, 'sys_msg_charging', '帐户挂起中请稍候再试'],

  [600, 'sys_role_name_illegal', '名称不合法'],
  [601, 'sys_role_name_too_long', '名称太长了'],
  [602, 'sys_unauth', '没有登录'],
  [603, 'sys_role_count_limit', '已经创建角色了'],
  [604, 'sys_role_error_create', '非法创建'],
  [605, 'sys_role_creating', '正在创建中请稍等'],
  [606, 'sys_role_name_exist', '名称已经存在'],
  [607, 'sys_role_max', '角色已满'],
  [608, 'sys_role_slot_no_open', '角色槽位未开启'],
];

/** Messages that the client needs before the tables are loaded: number, key and text. */
export const builtInMessages: readonly BuiltInMessage[] = [
  ...loginResults,

  // Titles and buttons of alerts and dialogs.
  [200, 'sys_alert_title_tishi', '提示'],
  [201, 'sys_alert_sure_sure', '确定'],
  [202, 'sys_confirm_sure_cancle', '确定|取消'],

  // Messages during the login.
  [92, 'sys_create_role_auto_time', '{$0}秒后自动进入游戏'],
  [93, 'sys_default_region_name', '一区'],
  [102, 'sys_visitor_name', '游客'],
  [500, 'sys_disconnection', '断开连接'],
  [501, 'sys_login_in_the_game', '正在登陆游戏，请稍候...'],
  [502, 'sys_please_input_account', '请输入账号'],
  [504, 'sys_please_choose_server_item', '请先选择服务器'],
  [505, 'sys_wait_load_resource', '游戏资源加载中{0}%'],
  [506, 'sys_server_code_error', '服务端报错'],
  [512, 'sys_create_role_name_empty', '请输入昵称'],
  [518, 'sys_server_list_history', '历史服务器'],
  [519, 'sys_server_list_name', '{$0}-{$1}服'],
  [522, 'sys_name_illegal', '名字非法或长度受限'],
  [523, 'sys_disconnect_sure_retry', '重新连接'],
  [524, 'sys_disconnect_cancle_exit', '退出'],
  [525, 'sys_disconnect_cancle_reload', '刷新'],
  [526, 'sys_disconnect_confirm_web', '重新连接|刷新'],
  [527, 'sys_disconnect_confirm_wx', '重新连接|退出'],
  [529, 'sys_server_and_show_name', '{$0}服 {$1}'],
  [530, 'sys_server_status_0', '{color:#8cd36b}【新服】{/color}'],
  [531, 'sys_server_status_1', '{color:#8cd36b}【畅通】{/color}'],
  [532, 'sys_server_status_2', '{color:#f3a620}【火爆】{/color}'],
  [533, 'sys_server_status_3', '{color:#f3a620}【繁忙】{/color}'],
  [534, 'sys_server_status_4', '{color:#f32020}【维护】{/color}'],
  [535, 'sys_show_name_and_server', '{$0} {$1}服'],
  [540, 'sys_load_tip1', '{color:#26f14c}提示：{/color}首次加载时间稍长，请耐心等待'],
  [541, 'sys_load_tip2', TIPS.map(tip => `{color:#26f14c}${tip}{/color}`).join(',')],

  // Messages in the game.
  [503, 'sys_func_not_realize', '功能暂未实现'],
  [507, 'function_not_opened', '功能暂未开放'],
  [508, 'sys_no_item', '物品不足'],
  [509, 'sys_player_lv', '玩家等级不足'],
  [510, 'sys_ui_not_register', '{0} 未注册'],
  [511, 'sys_free', '免费'],
  [513, 'sys_open_new_function', '开启{0}'],
  [514, 'sys_please_up_hero', '请先上阵英雄'],
  [515, 'sys_buy_times_fail', '今日购买次数已用完'],
  [516, 'slot_unlock_info', '{0}解锁'],
  [517, 'slot_is_open', ' 英雄可激活'],
  [528, 'sys_wait_other_player', '正在等待其他玩家......'],
  [542, 'sys_start_game_btn', '开始闯关({$0})'],
  [543, 'sys_cost_item_error', '消耗物品错误'],
  [544, 'sys_item_disapear', '（该道具剩余{$0}消失）'],
  [545, 'sys_item_cday_disapear', '（该道具当天23:59:59消失）'],
  [609, 'sys_func_id_error', '功能模版数据不存在，功能ID：{$0}'],
  [610, 'sys_xing_neng_help', '检测到您的帧率较低，是否前往设置调整流畅度配置？'],
  [753, 'sys_fcm_kickoff', '您已进入防沉迷状态，被强制踢下线'],
  [754, 'sys_nameOrId_empty', '请检查姓名或身份证号是否为空'],

  // Reasons why a room can't be entered.
  [700, 'games_room_not_playing', '房间不在播放中'],
  [701, 'games_room_no_battleId', '关卡不存在'],
  [702, 'games_room_not_exit', '关卡不存在'],
  [703, 'games_room_playing', '房间已经开始'],

  // Notices of the login screens.
  [750, 'sys_login_tip', notice()],
  [751, 'sys_login_msg', notice('服务提供：待定', '客服电话：待定')],
  [752, 'sys_login_qqgame', notice('服务提供：待定')],
  [756, 'sys_login_hortormini', notice('服务提供：待定')],

  // Window texts for which the tables contain no message.
  [800, 'turntable_over', '宝轮次数已用完'],
  [801, 'promote_award_double', '用于双倍领取'],
  [803, 'resolve_nothing', '没有选中可分解的物品'],
  [805, 'wanted_kickout_team', '你已被请离队伍'],
  [806, 'duel_king_reflash_wait', '{$0}秒后可换一批对手'],
  [807, 'overlord_lower_seat', '少侠已在更高之席'],
  [809, 'resolve_wanted', '{$0}正可换上，确定要分解吗？'],
  [811, 'party_self_kicked_out', '你已被请出{$0}'],
  [812, 'task_under_way', '继续战斗即可完成任务'],
  [814, 'worship_one_key_vip', '提升VIP等级，即可一键膜拜'],
  [815, 'activity_over', '活动已经结束'],
  [816, 'demon_boss_lost', '此战落败，魔物已退去'],
  [817, 'name_copied', '名字已复制'],
  [818, 'name_not_copied', '复制失败'],
];
