export * from './classic-requisites-form';
export * from './contragent-classic';
