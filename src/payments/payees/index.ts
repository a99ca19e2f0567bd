export * from './bik-control-model';
export * from './contragent-service';
export * from './blocks/contragent-requisites';
export * from './forms/create-contragent-requisites-form';
