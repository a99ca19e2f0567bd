export const templateList = '/cabinet/template/list';
export const autopayList = '/cabinet/template/autopay/list';
export const createPages = '/cabinet/template/create';
