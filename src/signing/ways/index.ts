// The ways to sign and confirm, without their dialogs.
export * from '../confirmation/crypto-type-code';
export * from '../confirmation/security-model';
export * from './pay-control-page';
