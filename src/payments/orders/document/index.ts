// What lists need of payment orders, without their forms.
export * from '../payment-order-document-factory';
